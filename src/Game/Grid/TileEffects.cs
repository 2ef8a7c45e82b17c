/// <summary>The marks that a tile, or a piece of a path, can show.</summary>
public sealed class TileEffects : Component
{
    public SpriteRenderer? tileSelect;

    /// <summary>Shown while a unit watches the tile.</summary>
    public SceneObject? overwatch;
}
