/// <summary>The marks that a tile, or a piece of a path, can show.</summary>
public sealed class TileEffects : Component
{
    /// <summary>Of all marks on the floor.</summary>
    public const float Height = 0.15f;

    /// <summary>Shows its picture.</summary>
    public SpriteRenderer? tileSelect;

    /// <summary>Shown while a unit watches the tile.</summary>
    public SceneObject? overwatch;
}
