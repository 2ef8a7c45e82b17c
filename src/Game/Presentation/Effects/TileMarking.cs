/// <summary>A sign on a tile's floor.</summary>
public sealed class TileMarking : Component
{
    public void MarkTile(Sprite? _sprite, float _alpha)
    {
        if (Below<SpriteRenderer>(inactive: true).OrNone() is { } renderer)
            (renderer.Sprite, renderer.Tint) = (_sprite, Colour.White with { A = _alpha });
    }
}
