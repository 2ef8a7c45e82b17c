/// <summary>A sign on a tile's floor.</summary>
public sealed class TileMarking : Component
{
    /// <param name="white">Off, its tint lies far above white.</param>
    public void MarkTile(Sprite? sprite, float alpha, bool white)
    {
        var light = white ? 1 : 255;
        if (Get<SpriteRenderer>().OrNone() is { } renderer)
            (renderer.Sprite, renderer.Tint) = (sprite, new(light, light, light, alpha));
    }
}
