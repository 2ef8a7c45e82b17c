/// <summary>A sign on a tile's floor.</summary>
public sealed class TileMarking : Component
{
    /// <param name="_white">Off, its tint lies far above white.</param>
    public void MarkTile(Sprite? _sprite, float _alpha, bool _white)
    {
        var light = _white ? 1 : 255;
        if (Get<SpriteRenderer>().OrNone() is { } renderer)
            (renderer.Sprite, renderer.Tint) = (_sprite, new(light, light, light, _alpha));
    }
}
