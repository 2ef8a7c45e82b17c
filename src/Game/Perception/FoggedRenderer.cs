/// <summary>A piece of scenery and the tiles under it. It is dark until the player sees one of them.</summary>
sealed class FoggedRenderer(Renderer renderer, List<TileFogOfWar> tiles)
{
    /// <summary>Metres taken off every side, so that a floor doesn't count to the rooms beside it.</summary>
    const float Margin = 0.02f;

    public static void Cover(Renderer renderer, Tarnwick.Grid grid)
    {
        var bounds = renderer.Bounds.Grown(-Margin);
        var (first, last) = (grid.WorldToGridSpace(bounds.Low), grid.WorldToGridSpace(bounds.High));
        var tiles = new List<TileFogOfWar>();
        for (var x = first.x; x <= last.x; x++)
            for (var y = first.y; y <= last.y; y++)
                if (grid.GetGridObject<Tile>(new IntVector2(x, y)).OrNone() is { InRoom: true } tile)
                    tiles.Add(tile.tileFOW);
        var fogged = new FoggedRenderer(renderer, tiles);
        foreach (var tile in tiles)
            tile.onTileFOWUpdate += fogged.Shade;
    }

    // Darkened, not hidden: the player sees every unit, and it needs a floor to stand on.
    void Shade() => renderer.Shade = tiles.Exists(static tile => tile.fowState == TileVisibilityState.Visible)
        ? FogShade.Clear
        : FogShade.Darkened;
}
