using Game;
using Game.Abilities.Effects;
using Game.Actions;

/// <summary>How a unit moves, and every question about its ways.</summary>
public sealed class EntityMovement
{
    /// <summary>Tiles a second, at a walk.</summary>
    public float walkSpeed = 3;

    /// <summary>Tiles a second, at a run.</summary>
    public float runSpeed = 6;

    /// <summary>Others can't pass through it.</summary>
    public bool isObstruction = true;

    /// <summary>It passes through all others.</summary>
    public bool ignoreObstructions;

    /// <summary>Its steps cost no action points.</summary>
    public bool isFreeMovement;

    /// <summary>Diagonal steps in this turn.</summary>
    [GameSave] public int Diagonals { get; set; }

    /// <summary>Tiles entered in this turn; a jump counts as one.</summary>
    [GameSave] public readonly IntWrapper tilesMovedThisTurn = new();

    /// <summary>A walk under way stops at this.</summary>
    public readonly EventList cancelMovement = new();

    public bool exitingHiding { get; set; }

    /// <summary>Where its present step leads.</summary>
    public PathNode? nextNode { get; set; }

    /// <summary>Steps that it has ended on its present way; -1 while it has yet to come out of hiding for it.</summary>
    public int StepsDone { get; set; }

    /// <summary>It has left a tile, and not come to the next.</summary>
    public bool IsBetweenTiles { get; set; }

    Entity user = null!;

    /// <summary>The unit calls this when it is created.</summary>
    public void Init(Entity _user)
    {
        user = _user;
        user.events.onTurnStart.Add(() => tilesMovedThisTurn.Value = 0);
    }

    /// <summary>The unit's way from one node to another. None, or an empty list, when there is none.</summary>
    /// <param name="into">Filled with the way that is found, in place of a new list.</param>
    public List<PathNode>? GetPath(PathNode _start, PathNode? _end, StepRule rule, List<PathNode>? into = null)
    {
        if (!Pathfinding.Instance.Alive())
            return [];
        _start.diagonals = Diagonals;
        return Pathfinding.Instance.FindPath(_start, _end, new WalkRules(user, _end, rule), into);
    }

    /// <summary>
    /// The unit's way by a test of the caller's own, or by none. It is asked for every step, which takes longer.
    /// </summary>
    public List<PathNode>? GetPath(PathNode _start, PathNode? _end, Func<PathNode, PathNode, bool>? _allowNodeTest) =>
        GetPath(_start, _end, new StepRule { allowNodeTest = _allowNodeTest ?? Pathfinding.DefaultAllow });

    /// <summary>The way that a player would choose: of those that cost the same, one that no enemy sees.</summary>
    public List<PathNode>? GetStealthyPath(PathNode start, PathNode end, StepRule rule, List<PathNode>? into)
    {
        var way = GetPath(start, end, rule, into);
        if (way is not { Count: > 1 } || PathWarning.SeenTiles(user) is var seen && !LeadsThrough(way, seen))
            return way;
        var cost = way[^1].distance;
        return GetPath(start, end, rule with { avoided = seen }, into) is { Count: > 0 } hidden
            && hidden[^1].distance <= cost ? hidden : GetPath(start, end, rule, into);
    }

    static bool LeadsThrough(List<PathNode> way, HashSet<Tile> seen)
    {
        for (var i = 1; i < way.Count; i++)
            if (seen.Contains(way[i].tile))
                return true;
        return false;
    }

    /// <summary>
    /// When others bar the way: up to whoever stands on the goal, or else to the free place from which the goal is nearest
    /// once they are gone.
    /// </summary>
    public List<PathNode>? GetPathUpTo(PathNode start, PathNode end)
    {
        var rule = new StepRule { targetTile = end.tile, goThroughEnemies = user.HasAA };
        if (GetPath(start, end, rule) is { Count: > 0 } way)
            return way;
        var free = GetMoveAreaNodes(start, rule).Where(node => !node.IsObstructedByEntity(user)).ToHashSet();
        var nearest = GetMoveAreaNodes(end, new StepRule { goThroughFriendly = true, goThroughEnemies = true })
            .Where(free.Contains).MinBy(node => node.distance);
        return nearest.Alive() ? GetPath(start, nearest, rule) : null;
    }

    /// <summary>All that it can reach, the start first. Use it at once: the next to ask gets this very list.</summary>
    public List<PathNode> GetMoveAreaNodes(PathNode? _node, StepRule rule)
    {
        if (!_node.Alive() || !Pathfinding.Instance.Alive() || IsHidingSpotExitObstructed)
            return [];
        GetPath(_node, null, rule);
        return Pathfinding.Instance.GetExpandedNodes();
    }

    /// <summary>
    /// The shortest walk to a place from which the attack reaches; one node when that is here, none when there is
    /// none.
    /// </summary>
    public List<PathNode>? GetPathInToAttackRange(Tile? _attackTile, AttackConfig _attackConfig, Entity? _defender,
        Vector3 _defenderPosition, int _usableAP, bool pastOwn = false)
    {
        if (!_attackTile.Alive() || user.MovementTile.OrNone() is not { } from)
            return null;
        // Who needn't walk needs no way there either: others may stand all around the defender. But where a hidden unit
        // would come out, another of the group may be about to strike.
        if (Reaches(from.pathNode))
            return !pastOwn && from.pathNode.IsGroupAttackOccupiedTile(user) ? WayToFreePlace() : [from.pathNode];
        var rule = new StepRule { targetTile = _attackTile, goThroughFriendly = pastOwn };
        var way = WayIntoRange(rule);
        if (user.commands.OrNone() is not { isControllable: true })
            return way;
        // The player's units also strike where no way leads on to the defender, or only a long one.
        if (way is null && !pastOwn)
            return WayToFreePlace();
        if (way is not { Count: > 1 })
            return way;
        var seen = PathWarning.SeenTiles(user);
        return LeadsThrough(way, seen) && WayIntoRange(rule with { avoided = seen }) is { } hidden
            && CostOf(hidden) <= CostOf(way) ? hidden : way;

        bool Reaches(PathNode place) =>
            Attack.CanAttackFromPosition(user, place.Position, _attackConfig, _defender, _defenderPosition);

        List<PathNode>? WayToFreePlace()
        {
            var ordered = StepRule.Ordered(_usableAP);
            var place = GetMoveAreaNodes(from.pathNode, ordered)
                .Where(node => node != from.pathNode && !node.IsObstructedByEntity(user) && Reaches(node))
                .MinBy(node => node.distance);
            return place.Alive() ? GetPath(from.pathNode, place, ordered) : null;
        }

        List<PathNode>? WayIntoRange(StepRule rule)
        {
            var path = GetPath(from.pathNode, _attackTile.pathNode, rule);
            if (path is { Count: 1 })
                return path;
            var points = _usableAP;
            // The last node is where the defender stands: never a place to attack from.
            for (var i = 1; i < path?.Count - 1; i++)
            {
                points -= Pathfinding.DefaultDiagonalCost(path![i - 1], path[i]);
                // Past its own it may be nearer: the search goes a long way round before it leads through them.
                if (points < 0)
                    return pastOwn ? WayIntoRange(rule with { limitToAP = path[^1].distance - 1 }) : null;
                if (Reaches(path[i]))
                    return path.GetRange(0, i + 1);
            }
            return null;
        }
    }

    public static int CostOf(List<PathNode> way)
    {
        var cost = 0;
        for (var i = 1; i < way.Count; i++)
            cost += Pathfinding.DefaultDiagonalCost(way[i - 1], way[i]);
        return cost;
    }

    /// <summary>Finds the way of a walk that the player orders, or answers why there is none, and who is in the way.</summary>
    /// <param name="price">What the walk must leave, for what is done at its end.</param>
    public (string? Refusal, Entity? Barrier) FindOrderedWay(Tile? goal, int price, List<PathNode> into)
    {
        if (!goal.Alive() || user.MovementTile.OrNone() is not { } start)
            return ("tips/hiding/barred", null);
        if (WhoShutsIn is { Refusal: not null } shutIn)
            return shutIn;
        var points = user.ap.data.Value - price;
        var isPaid = points >= 0;
        if (IsFreeMovement)
            points = int.MaxValue;
        if (isPaid && GetStealthyPath(start.pathNode, goal.pathNode, StepRule.Ordered(points), into) is { Count: > 0 })
            return default;
        return isPaid && WayPast(points) is { Count: > 0 } way ? WhoBars(way)
            : (goal.pathNode.IsObstructedFog ? "ui/battle/unseen"
                : WayPast(null) is { Count: > 0 } ? "tips/hiding/too_far" : "tips/hiding/barred", null);

        List<PathNode>? WayPast(int? points) => GetPath(start.pathNode, goal.pathNode,
            new StepRule { fogIsBlocking = true, goThroughFriendly = true, goThroughEnemies = true, limitToAP = points });
    }

    /// <summary>Names what bars a way that would be free without others.</summary>
    public (string Refusal, Entity? Barrier) WhoBars(List<PathNode> way)
    {
        foreach (var node in way)
            if (node.GroupAttackOccupier(user).OrNone() is { } first)
                return (LocaliseUtil.Format("ui/battle/place_taken", first.DisplayName), null);
            else if (node.gridObject.GetRelativeGridObjectWithComponentInParent<Entity>(test: other => other != user
                && other.movement.IsObstruction && other.IsRendererVisible).OrNone() is { } other)
                return (LocaliseUtil.Format("ui/battle/in_the_way", other.DisplayName), other);
        return ("tips/hiding/barred", null);
    }

    /// <summary>Who stands there; nothing where there is room.</summary>
    public (string? Refusal, Entity? Barrier) WhoStandsAt(PathNode place) =>
        place.IsObstructedByEntity(user) ? WhoBars([place]) : default;

    /// <summary>Whether a unit may step from one node to the next; a search asks by its <see cref="StepRule"/>.</summary>
    /// <param name="_limitToAP">The whole way up to there must be affordable, with this many points.</param>
    public static bool AllowMove(PathNode _node1, PathNode _node2, Entity _user, bool _fogIsBlocking,
        bool _goThroughFriendly, bool _goThroughEnemies, int? _limitToAP, Tile? _targetTile = null) =>
        !(_limitToAP < _node2.distance)
        && !(_fogIsBlocking && _node2.IsObstructedFog)
        && !_node2.IsObstructedByEntity(_user, _goThroughFriendly, _goThroughEnemies, _targetTile)
        && !(_node1.Waypoint.IsAtDoor && Door.IsDoorBlocking(_node1.gridObject, _node2.gridObject, _user))
        && (_goThroughFriendly || !_node2.IsGroupAttackOccupiedTile(_user));

    /// <summary>Puts the unit on a free tile at once, as if it had stepped there.</summary>
    public void TeleportUnit(Transform _teleportTransform)
    {
        var free = Grid.Instance.GetGridObject<Tile>(_teleportTransform.Position,
            tile => !tile.pathNode.IsObstructedByEntity(user));
        if (!free.Alive())
            return;
        var touched = user.CurrentTiles;
        var old = user.CurrentTile.OrNone() ?? free;
        user.Transform.Position = _teleportTransform.Position;
        user.Transform.Rotation = _teleportTransform.Rotation;
        IsBetweenTiles = false;
        user.UpdateGridObjects();
        touched.AddRange(user.CurrentTiles);
        if (user.vision.Alive())
        {
            user.vision.ForceUpdateVision();
            EntityVision.UpdateAllVision(other => other != user
                && other.vision.OrNone()?.lastVisionData?.allVisionTiles.Exists(touched.Contains) == true);
        }
        tilesMovedThisTurn.Add(1);
        var now = user.CurrentTile.OrNone() ?? free;
        GlobalEventsManager.Instance.onEntityReachedTile.Raise(user, old, now);
        user.events.onReachTile.Raise(old, now);
    }

    public void CancelMovement() => cancelMovement.Raise();

    /// <summary>It is taking steps, be it for an action or for an order of the group attack.</summary>
    public bool IsUnderWay => cancelMovement.HasListeners;

    public bool IsMoving => user.actions.Alive() && DefaultActions.Instance.Alive()
        && user.actions.IsActionActive(DefaultActions.Instance.move);

    /// <summary>Alarmed humans run; the player's units only when an ability makes them.</summary>
    public bool IsRunning =>
        user.unit.OrNone() is { alertState: Unit.AlertState.Alert }
            && user.commands.OrNone() is not { isControllable: true, allowMoveCommands: true }
        || user.abilities.Alive() && user.abilities.Instances.Exists(static ability =>
            ability.AbilityEffects.Exists(static effect => effect is MoveEffect { InUse: true, isRunning: true }));

    public bool IsImmobilized
    {
        get
        {
            if (EffectInstanceManager.Instance.Alive())
                foreach (var effect in EffectInstanceManager.Instance.effectInstances)
                    if (effect is ImmobilizeForTime { IsActive: true } && effect.cachedEffectTargetGOs.Contains(user.Object))
                        return true;
            return false;
        }
    }

    public bool IsFreeMovement => isFreeMovement || CutsceneManager.IsCutsceneActive;

    /// <summary>It really is in the way now: alive, there, and not to be passed.</summary>
    public bool IsObstruction => isObstruction && user.Alive() && user.IsActiveAndEnabled && user.IsAlive;

    /// <summary>Who stands before the hiding spot that it is in; nothing where it can come out.</summary>
    public (string? Refusal, Entity? Barrier) WhoShutsIn =>
        user.hidingSpot.OrNone()?.ExternalTile.OrNone() is { } exit ? WhoStandsAt(exit.pathNode) : default;

    public bool IsHidingSpotExitObstructed => WhoShutsIn.Refusal is not null;
}
