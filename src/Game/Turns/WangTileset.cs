/// <summary>A piece of an outline, and which neighbours it suits.</summary>
public sealed class WangConfig
{
    public Sprite? pieceSprite;

    /// <summary>
    /// Sums of neighbours in the area: north 1, north-east 2, east 4 and so on. The piece is turned by 90 degrees for each
    /// place in the list.
    /// </summary>
    public List<int> indices = [];
}

/// <summary>The pieces of one style of outline.</summary>
public sealed class WangTileset : Component
{
    /// <summary>Copied for each piece; a sprite lies below it.</summary>
    public SceneObject? tileTemplate;
    public List<WangConfig> wangTiles = [];
}
