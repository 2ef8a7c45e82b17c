/// <summary>The fog over one tile.</summary>
public sealed class TileFogOfWar : Component
{
    /// <summary>The tile is drawn anew.</summary>
    public Action? onTileFOWUpdate;

    public TileVisibilityState fowState { get; set; }

    public void RevealTile() => Become(TileVisibilityState.Visible);

    /// <param name="removeBlackout">Also a tile that was never seen.</param>
    public void ShroudTile(bool removeBlackout = false)
    {
        if (removeBlackout || fowState != TileVisibilityState.Blackout)
            Become(TileVisibilityState.Shroud);
    }

    public void PurgeTile() => Become(TileVisibilityState.Purge);

    /// <summary>Brings what stands on the tile in line with its fog.</summary>
    public void UpdateRenderers() => onTileFOWUpdate?.Invoke();

    void Become(TileVisibilityState state)
    {
        if (fowState == TileVisibilityState.Purge)
            return;
        fowState = state;
        UpdateRenderers();
    }
}
