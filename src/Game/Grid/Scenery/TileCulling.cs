/// <summary>Tells the tile above it whether a camera has this object's renderer in view.</summary>
public sealed class TileCulling : Component
{
    Tile? tile;

    protected override void OnCreate() => tile = Above<Tile>();
    protected override void OnQuit() => tile = null;

    protected override void OnBecameVisible() => Tell(isVisible: true);
    protected override void OnBecameInvisible() => Tell(isVisible: false);

    void Tell(bool isVisible)
    {
        if (tile.Alive())
            tile.isVisible = isVisible;
    }
}
