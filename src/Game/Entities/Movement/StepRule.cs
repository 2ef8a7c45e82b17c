using System.Runtime.CompilerServices;

/// <summary>
/// What bars a unit's steps in one search, beside doors and the orders of a group attack; by default every unit in the
/// way, and nothing else. The members are the switches of <see cref="EntityMovement.AllowMove"/>.
/// </summary>
public readonly struct StepRule
{
    public bool fogIsBlocking { get; init; }
    public bool goThroughFriendly { get; init; }
    public bool goThroughEnemies { get; init; }

    /// <summary>The whole way must be affordable with this many points.</summary>
    public int? limitToAP { get; init; }

    /// <summary>Whoever stands on this tile isn't in the way.</summary>
    public Tile? targetTile { get; init; }

    /// <summary>Tiles on which it won't step, but for the target's own.</summary>
    public HashSet<Tile>? avoided { get; init; }

    /// <summary>The caller's own test, in place of all the other switches.</summary>
    public Func<PathNode, PathNode, bool>? allowNodeTest { get; init; }

    /// <summary>A walk that the player can order: where the fog has lifted, around everybody, for so many points.</summary>
    public static StepRule Ordered(int points) => new() { fogIsBlocking = true, limitToAP = points };
}

/// <summary>A unit's search: the cheapest first, of equal ones the straight before the diagonal; occupied late.</summary>
readonly struct WalkRules(Entity user, PathNode? end, StepRule rule) : ISearchRules
{
    readonly int points = rule.limitToAP ?? int.MaxValue;
    readonly bool asksAlways = rule.allowNodeTest is not null || rule.avoided is not null
        || GroupAttack.Instance.Alive() && GroupAttack.Instance.commandedEntities.Count > 0;
    readonly Vector3 goal = end.Alive() ? end.Position : default;
    readonly float pull = end.Alive() ? 0.01f : 0;

    public Links Surrounding(int node) => new(node, LinkKind.Movement);

    public int Cost(in Waypoint from, in Waypoint to) => Pathfinding.DiagonalCost(to.Cell - from.Cell);

    public bool Allows(in Waypoint from, in Waypoint to)
    {
        if (to.Distance > points)
            return false;
        // On bare floor, which most is, the answer is known without asking.
        return !(to.IsUnseen | to.MayHoldUnits | from.IsAtDoor & to.IsAtDoor | asksAlways)
            || Ask(from.Node, to.Node, user, rule);
    }

    // Out of the search's loop, which stays small.
    [MethodImpl(MethodImplOptions.NoInlining)]
    static bool Ask(PathNode from, PathNode to, Entity user, StepRule rule) => rule.allowNodeTest?.Invoke(from, to)
        ?? ((to.tile == rule.targetTile || rule.avoided?.Contains(to.tile) != true)
            && EntityMovement.AllowMove(from, to, user, rule.fogIsBlocking, rule.goThroughFriendly, rule.goThroughEnemies,
                rule.limitToAP, rule.targetTile));

    public float Key(in Waypoint from, in Waypoint to) =>
        to.Distance + pull * Vector3.Distance(to.Position, goal) + 0.1f * (to.Diagonals - from.Diagonals)
        + (to.MayHoldUnits && to.Node.IsObstructedByEntity(user) ? 10 : 0);
}
