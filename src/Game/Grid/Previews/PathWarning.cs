using Game;

/// <summary>What the humans would make of a walk.</summary>
public static class PathWarning
{
    static readonly HashSet<Tile> seenTiles = [];
    static readonly Action<Tile> Add = static tile => seenTiles.Add(tile);

    public static Unit.AlertState Of(List<Tile> path, Entity walker) =>
        WillCauseAlert(path, walker) ? Unit.AlertState.Alert
        : path.Exists(static tile => tile.isSuspicious) ? Unit.AlertState.Suspicious
        : Unit.AlertState.Calm;

    /// <summary>An enemy stands in the way, or looks at it where the player can see that.</summary>
    static bool WillCauseAlert(List<Tile> path, Entity walker)
    {
        if (!walker.canBeSeen)
            return false;
        var isShort = walker.HasLabel("short");
        foreach (var enemy in LifeformManager.Instance.AllEntities)
            if (enemy.Alive() && enemy.IsAlive && enemy.IsMyEnemy(walker, true))
                foreach (var tile in path)
                    if (tile.tileFOW.fowState != TileVisibilityState.Shroud
                        && (StandsOn(enemy, tile) || Sees(enemy, tile, isShort)))
                        return true;
        return false;
    }

    static bool StandsOn(Entity enemy, Tile tile) =>
        enemy.CurrentTile == tile && enemy.Object.Active && !enemy.HasLabel("Remains");

    static bool Sees(Entity enemy, Tile tile, bool isShort) =>
        enemy.vision.OrNone() is { ShowVisionCone: true } eyes && Sees(eyes, tile, isShort);

    static bool Sees(EntityVision eyes, Tile tile, bool isShort) => eyes.lastVisionData is { } seen
        && (seen.lowVisionTiles.Contains(tile) || !isShort && seen.highVisionTiles.Contains(tile));

    /// <summary>
    /// All tiles where an enemy would see it, as far as the player sees their gazes. The next to ask gets this very set.
    /// </summary>
    public static HashSet<Tile> SeenTiles(Entity walker)
    {
        seenTiles.Clear();
        if (walker.canBeSeen)
            foreach (var enemy in LifeformManager.Instance.AllEntities)
                if (enemy.Alive() && enemy.IsAlive && enemy.IsMyEnemy(walker, true)
                    && enemy.vision.OrNone() is { ShowVisionCone: true, lastVisionData: { } gaze })
                {
                    gaze.lowVisionTiles.ForEach(Add);
                    if (!walker.HasLabel("short"))
                        gaze.highVisionTiles.ForEach(Add);
                }
        return seenTiles;
    }

    /// <summary>He sees the walker coming, whether or not the player sees his cone.</summary>
    public static bool WillNotice(Entity enemy, IEnumerable<Tile> way, Entity walker) =>
        walker.canBeSeen && enemy.vision.OrNone() is { } eyes
        && way.Skip(1).Any(tile => Sees(eyes, tile, walker.HasLabel("short")));
}
