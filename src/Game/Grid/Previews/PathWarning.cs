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

    /// <summary>
    /// Adds what the humans would shoot on the way, as far as the player sees their gazes: the damage, and where it is done. Who has
    /// shot at others of the group by then has less left.
    /// </summary>
    public static void FindShots(List<Tile> path, Entity walker, List<(Tile At, int Damage)> shots)
    {
        foreach (var enemy in LifeformManager.Instance.AllEntities)
            if (IsAwake(enemy, walker) && enemy.vision.OrNone() is { ShowVisionCone: true } eyes
                && OnSeeTrigger.ReadyTo<AttackEffect>(enemy).OrNone() is { } shot)
                AddShots(eyes, shot, path, walker, shots);
    }

    static void AddShots(EntityVision eyes, OnSeeTrigger shot, List<Tile> path, Entity walker, List<(Tile At, int Damage)> shots)
    {
        if (HitsOn(walker, path) is not [_, ..] hits)
            return;
        var enemy = shot.User;
        var others = GroupAttack.Comers(besides: walker).SelectMany(other => HitsOn(other.Unit, other.Way)).ToList();
        var damage = AttackPreview.Damage(enemy, walker, enemy.Transform.Position, isNoticed: false);
        foreach (var (i, (at, moment)) in hits.Index())
            if (i + others.Count(earlier => earlier.Moment < moment) < enemy.attackActions.data.Value)
                shots.Add((at, damage));

        List<(Tile At, float Moment)> HitsOn(Entity unit, List<Tile> way) =>
            Watch(eyes, way, unit, shot).Hits.ConvertAll(at => (at, SecondsTo(at, way, unit)));
    }

    static float SecondsTo(Tile place, List<Tile> way, Entity walker)
    {
        var length = 0f;
        for (var i = 1; i < way.Count && way[i - 1] != place; i++)
            length += Vector3.Distance(way[i - 1].Transform.Position, way[i].Transform.Position);
        return length / walker.movement.walkSpeed;
    }

    /// <summary>
    /// What an enemy makes of a walk: whether he notices it, where he turns to the walker, and where he would shoot at him, if he had
    /// a shot for each step.
    /// </summary>
    static (bool IsNoticed, Tile? Turn, List<Tile> Hits) Watch(EntityVision eyes, List<Tile> way, Entity walker, OnSeeTrigger? shot = null)
    {
        var (enemy, wasSeen, isNoticed, turn) = (eyes.Get<Entity>()!, eyes.CanSeeEntity(walker), false, (Tile?)null);
        var (hits, last) = (new List<Tile>(), way.FirstOrDefault());
        foreach (var (at, opened) in Glimpses(way, walker))
        {
            var gaze = turn.OrNone()?.Transform.Position - enemy.Transform.Position;
            var (isSeen, isHit) = Look();
            // For who is too far away it isn't opened: each time, all looks past it are found anew.
            if (!isSeen && opened.Alive() && Vector3.Distance(enemy.Transform.Position, at.Transform.Position) < eyes.range.Value + 1)
                (isSeen, isHit) = opened.WhileOpen(Look);
            // A door that opens shows him nothing new of whom he sees already.
            if (isHit && !(wasSeen && last == at))
                hits.Add(at);
            if (isSeen && !wasSeen && !turn.Alive() && OnSeeTrigger.ReadyTo<RotateEffect>(enemy).Alive())
                turn = at;
            isNoticed |= isSeen;
            (wasSeen, last) = (isSeen, at);

            (bool, bool) Look() =>
                eyes.WouldSee(walker, at, gaze) ? (true, shot.OrNone()?.WouldAnswer(walker, at) == true) : default;
        }
        return (isNoticed, turn, hits);
    }

    /// <summary>
    /// Where its enemies can come to see it, and the door that stands open then: it opens one before it steps across. Who comes
    /// out of a hiding spot can be seen before its first step; who can't be seen at all, nowhere.
    /// </summary>
    static IEnumerable<(Tile At, Door? Opened)> Glimpses(List<Tile> way, Entity walker)
    {
        Door? opened = null;
        for (var i = 0; i < way.Count && walker.canBeSeen; i++)
        {
            if (i > 0 || walker.hidingSpot.Alive())
                yield return (way[i], opened);
            opened = i + 1 < way.Count && way[i].linkedDoor.OrNone() is { IsShut: true } door
                && door.AreGridObjectsEachSide(way[i].gridObject, way[i + 1].gridObject) ? door : null;
            if (opened.Alive())
                yield return (way[i], opened);
        }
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

    /// <summary>
    /// What an enemy will know once all have come who set off together, whether or not the player sees his cone: he has noticed
    /// somebody, and turned to the first who came into his sight. No gaze where he looks as before.
    /// </summary>
    public static (bool IsNoticed, Vector3? Gaze) Expect(Entity enemy, List<(Entity Walker, List<Tile> Way)> comers)
    {
        if (enemy.vision.OrNone() is not { } eyes)
            return default;
        var (isNoticed, gaze, earliest) = (false, (Vector3?)null, float.MaxValue);
        foreach (var (walker, way) in comers)
        {
            var (isSeen, turn, _) = Watch(eyes, way, walker);
            isNoticed |= isSeen;
            if (turn.Alive() && SecondsTo(turn, way, walker) is var moment && moment < earliest)
                (gaze, earliest) = (turn.Transform.Position - enemy.Transform.Position, moment);
        }
        return (isNoticed, gaze);
    }
}
