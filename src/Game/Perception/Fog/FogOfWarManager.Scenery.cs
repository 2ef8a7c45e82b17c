// Which scenery lies under the fog of which tiles.
public sealed partial class FogOfWarManager
{
    /// <summary>The share of a thing's size by which its tiles are found: a floor must not count to the rooms beside it.</summary>
    const float CountingShare = 0.95f;
    /// <summary>
    /// The column reaches 50 above and 50 below a tile's position, so scenery within that height
    /// counts for the tile it stands over.
    /// </summary>
    const float ColumnHeight = 100;

    /// <summary>What covers two tiles or more: it is drawn as well as the best known of them allows.</summary>
    public Dictionary<SceneObject, List<Tile>> LargeRenderers { get; } = [];
    public List<LargeRenderer> largeRenderers { get; } = [];

    /// <summary>
    /// Needs the grid. Without one it returns before BlackoutTiles, and LargeRenderers gains
    /// nothing.
    /// </summary>
    void CoverLevel()
    {
        if (Grid.Instance.OrNone() is not { } grid)
        {
            Log.Warning("The fog of war was given no grid: nothing is put under it.");
            return;
        }
        var scenery = new List<Renderer>();
        CollectFogged(grid.Object, isBelowFog: false, scenery);
        var layers = Layers.Mask("Default", "Greybox", "UIWorld");
        // Particles are taken on whatever layer they lie; other renderers only on the three in the
        // mask.
        foreach (var renderer in scenery)
            if (renderer is ParticleSystem particles)
                Cover(particles, grid);
            else if (Layers.Holds(layers, renderer.Object.Layer))
                Cover(renderer, TilesUnder(renderer.Bounds, grid));

        // Raised before largeRenderers is read, so what a listener adds to that list is still
        // handled below.
        GlobalEventsManager.Instance.onPreLargeRenderers.Raise();
        foreach (var large in largeRenderers.Living())
            if (LargeRenderers.TryGetValue(large.Object, out var tiles))
                foreach (var companion in large.associatedRends.Living())
                {
                    // A companion takes over the tile list of its large renderer, the same list
                    // object, in place of any entry of its own.
                    LargeRenderers[companion.Object] = tiles;
                    Cover(companion, tiles);
                }
        BlackoutTiles();
    }

    /// <summary>
    /// Walks the tree depth first. The tag on one object holds for that object and its whole
    /// subtree.
    /// </summary>
    static void CollectFogged(SceneObject from, bool isBelowFog, List<Renderer> found)
    {
        isBelowFog |= from.Tag == "Fog";
        if (isBelowFog)
            found.AddRange(from.GetAll<Renderer>());
        foreach (var child in from.Children)
            CollectFogged(child, isBelowFog, found);
    }

    /// <summary>
    /// Only the rounded position counts, not the extent: particles at X 2.6, Z 4.2 go to cell (3,
    /// 4), and to none if no tile is there.
    /// </summary>
    static void Cover(ParticleSystem particles, Grid grid)
    {
        var at = particles.Transform.Position;
        grid.GetGridObject<TileFogOfWar>(new IntVector2(Maths.Round(at.X), Maths.Round(at.Z))).OrNone()
            ?.assignedParticles.Add(particles);
    }

    void Cover(Renderer renderer, List<Tile> tiles)
    {
        // Starts as null; what each tile returns is handed to the next.
        TileFogOfWar.RendererFogSettings? shared = null;
        foreach (var tile in tiles)
            shared = tile.tileFOW.AddFOWRenderer(renderer, shared);
        // Keeps the first list if the object already has one.
        if (tiles.Count >= 2)
            LargeRenderers.TryAdd(renderer.Object, tiles);
    }

    static List<Tile> TilesUnder(Bounds box, Grid grid)
    {
        var (half, column) = (box.Size * CountingShare / 2, (grid.Scale3 with { Y = ColumnHeight }) / 2);
        // With tiles 1 wide, a floor from -0.5 to 3.5 shrinks to -0.4 to 3.4, so it misses the
        // tile at 4, which begins at 3.5.
        var core = new Bounds(box.Centre - half, box.Centre + half);
        var tiles = new List<Tile>();
        for (var x = (int)MathF.Floor(box.Low.X); x <= MathF.Ceiling(box.High.X); x++)
            for (var z = (int)MathF.Floor(box.Low.Z); z <= MathF.Ceiling(box.High.Z); z++)
                if (grid.GetGridObject<Tile>(new IntVector2(x, z)).OrNone() is { Transform.Position: var at } tile
                    && core.Overlaps(new(at - column, at + column)))
                    tiles.Add(tile);
        return tiles;
    }
}
