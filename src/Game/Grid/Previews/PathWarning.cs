using Game;
using Game.Abilities.Effects;
using Game.Abilities.Triggers;

/// <summary>What the humans would make of a walk.</summary>
public static class PathWarning
{
    static readonly HashSet<Tile> seenTiles = [];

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

    static bool IsAwake(Entity enemy, Entity walker) => enemy.Alive() && enemy.IsAlive && enemy.IsMyEnemy(walker, true);

    static bool IsInSight(Tile tile) => tile.tileFOW.fowState != TileVisibilityState.Shroud;

    static bool Sees(EntityVision eyes, Tile tile, bool isShort) => eyes.lastVisionData is { } seen
        && (seen.lowVisionTiles.Contains(tile) || !isShort && seen.highVisionTiles.Contains(tile));

    /// <summary>
    /// Adds what the humans would shoot on the way, as far as the player sees their gazes: the damage, and where it is done. Who has
    /// shot at others of the group by then has less left.
    /// </summary>
    public static void FindShots(List<Tile> path, Entity walker, List<(Tile At, int Damage)> shots)
    {
        if (!walker.canBeSeen)
            return;
        foreach (var enemy in LifeformManager.Instance.AllEntities)
            if (IsAwake(enemy, walker) && enemy.vision.OrNone() is { ShowVisionCone: true } eyes
                && OnSeeTrigger.ReadyTo<AttackEffect>(enemy).OrNone() is { } shot
                && FirstHit(eyes, shot, path, walker).OrNone() is { } at
                && enemy.attackActions.data.Value > ShotsBefore(SecondsTo(at, path, walker), eyes, shot, walker))
                shots.Add((at, AttackPreview.Damage(enemy, walker, enemy.Transform.Position, isNoticed: false)));
    }

    static int ShotsBefore(float moment, EntityVision eyes, OnSeeTrigger shot, Entity walker) =>
        GroupAttack.Instance.OrNone()?.Ordered.Count(other => other != walker && other.canBeSeen
            && other.actions!.action!.Way.ToList() is var way && FirstHit(eyes, shot, way, other).OrNone() is { } at
            && SecondsTo(at, way, other) < moment) ?? 0;

    static float SecondsTo(Tile place, List<Tile> way, Entity walker)
    {
        var length = 0f;
        for (var i = 1; i < way.Count && way[i - 1] != place; i++)
            length += Vector3.Distance(way[i - 1].Transform.Position, way[i].Transform.Position);
        return length / walker.movement.walkSpeed;
    }

    static Tile? FirstHit(EntityVision eyes, OnSeeTrigger shot, List<Tile> path, Entity walker)
    {
        var (shooter, wasSeen, facing) = (shot.User, eyes.CanSeeEntity(walker), (Vector3?)null);
        for (var i = FirstSeen(walker); i < path.Count; i++)
        {
            var isSeen = eyes.WouldSee(walker, path[i], facing);
            if (isSeen && shot.WouldAnswer(walker, path[i]))
                return path[i];
            if (isSeen && !wasSeen && facing is null && OnSeeTrigger.ReadyTo<RotateEffect>(shooter).Alive())
                facing = path[i].Transform.Position - shooter.Transform.Position;
            wasSeen = isSeen;
        }
        return null;
    }

    /// <summary>Where on its way its enemies can begin to see it: who comes out of a hiding spot, before its first step.</summary>
    static int FirstSeen(Entity walker) => walker.hidingSpot.Alive() ? 0 : 1;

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

    /// <summary>
    /// What an enemy will know once all have come who set off together, whether or not the player sees his cone: he has noticed
    /// somebody, and turned to the first who came into his sight. No gaze where he looks as before.
    /// </summary>
    public static (bool IsNoticed, Vector3? Gaze) Expect(Entity enemy, List<(Entity Walker, List<Tile> Way)> comers)
    {
        if (enemy.vision.OrNone() is not { } eyes)
            return default;
        var (isNoticed, gaze, earliest) = (false, (Vector3?)null, float.MaxValue);
        var turns = OnSeeTrigger.ReadyTo<RotateEffect>(enemy).Alive();
        foreach (var (walker, way) in comers.Where(static comer => comer.Walker.canBeSeen))
        {
            var wasSeen = eyes.CanSeeEntity(walker);
            foreach (var tile in way.Skip(FirstSeen(walker)))
            {
                var isSeen = Sees(eyes, tile, walker.HasLabel("short"));
                isNoticed |= isSeen;
                if (isSeen && !wasSeen && turns && SecondsTo(tile, way, walker) is var moment && moment < earliest)
                    (gaze, earliest) = (tile.Transform.Position - enemy.Transform.Position, moment);
                wasSeen = isSeen;
            }
        }
        return (isNoticed, gaze);
    }
}
