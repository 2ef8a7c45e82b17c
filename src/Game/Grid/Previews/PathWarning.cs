using Game;
using Game.Abilities.Effects;
using Game.Abilities.Triggers;

/// <summary>What the humans would make of a walk.</summary>
public static class PathWarning
{
    static readonly HashSet<Tile> seenTiles = [];
    static readonly List<Entity> shooters = [];

    public static Unit.AlertState Of(List<Tile> path, Entity walker) =>
        WillCauseAlert(path, walker) ? Unit.AlertState.Alert
        : path.Exists(static tile => tile.isSuspicious) ? Unit.AlertState.Suspicious
        : Unit.AlertState.Calm;

    /// <summary>An enemy stands in the way, or looks at it where the player can see that.</summary>
    static bool WillCauseAlert(List<Tile> path, Entity walker)
    {
        if (!walker.canBeSeen)
            return false;
        var seen = SeenTiles(walker);
        foreach (var tile in path)
            if (seen.Contains(tile))
                return true;
        foreach (var enemy in LifeformManager.Instance.AllEntities)
            if (IsAwake(enemy, walker) && enemy.Object.Active && !enemy.HasLabel("Remains")
                && enemy.CurrentTile.OrNone() is { } held && IsInSight(held) && path.Contains(held))
                return true;
        return false;
    }

    /// <summary>An enemy would see the unit as it opens the door from where it stands.</summary>
    public static bool IsSeenOpening(Door door, Entity opener)
    {
        if (!door.IsShut || !opener.canBeSeen)
            return false;
        var state = door.CurrentState;
        door.CurrentState = Door.DoorState.Open;
        try
        {
            return LifeformManager.Instance.AllEntities.Exists(enemy => IsAwake(enemy, opener)
                && enemy.vision.OrNone() is { ShowVisionCone: true } eyes && eyes.Watches(door)
                && eyes.WouldSee(opener, opener.CurrentTile!, facing: null));
        }
        finally
        {
            door.CurrentState = state;
        }
    }

    static bool IsAwake(Entity enemy, Entity walker) => enemy.Alive() && enemy.IsAlive && enemy.IsMyEnemy(walker, true);

    static bool IsInSight(Tile tile) => tile.tileFOW.fowState != TileVisibilityState.Shroud;

    /// <summary>
    /// What the humans will shoot on the way, as far as the player sees their gazes: the damage, and where it is done. While he plans a
    /// group attack that is what the whole plan draws, as the shot for which one was warned may fall on another then.
    /// </summary>
    public static IReadOnlyList<(Tile At, int Damage)> FindShots(List<Tile> path, Entity walker)
    {
        shooters.Clear();
        // Also who takes the walker for one of his own: another of the group may be none to him, and alarm him.
        foreach (var enemy in LifeformManager.Instance.AllEntities)
            if (enemy.Alive() && enemy.IsAlive && enemy.IsMyEnemy(walker) && enemy.vision.OrNone() is { ShowVisionCone: true }
                && OnSeeTrigger.ReadyOf(enemy).Any(static sense => sense.Get<AttackEffect>().Alive()))
                shooters.Add(enemy);
        return shooters.Count == 0 ? [] : [.. Onlooker.Watch(shooters, [(walker, path), .. GroupAttack.Comers(besides: walker)])
            .SelectMany(static one => one.Shots)];
    }

    /// <summary>
    /// All tiles where an enemy would see it, as far as the player sees their gazes. The next to ask gets this very set.
    /// </summary>
    public static HashSet<Tile> SeenTiles(Entity walker)
    {
        seenTiles.Clear();
        if (!walker.canBeSeen)
            return seenTiles;
        var isShort = walker.HasLabel("short");
        foreach (var enemy in LifeformManager.Instance.AllEntities)
            if (IsAwake(enemy, walker) && enemy.vision.OrNone() is { ShowVisionCone: true, lastVisionData: { } gaze })
            {
                Add(gaze.lowVisionTiles);
                if (!isShort)
                    Add(gaze.highVisionTiles);
            }
        return seenTiles;

        static void Add(List<Tile> tiles)
        {
            foreach (var tile in tiles)
                if (IsInSight(tile))
                    seenTiles.Add(tile);
        }
    }
}
