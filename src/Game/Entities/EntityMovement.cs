using Game;

/// <summary>How a unit moves, and every question about its ways.</summary>
public sealed class EntityMovement
{
    /// <summary>Tiles a second.</summary>
    public float walkSpeed = 3;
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
    public Action? cancelMovement;

    public bool exitingHiding { get; set; }

    /// <summary>Where its present step leads.</summary>
    public PathNode? nextNode { get; set; }

    Entity user = null!;

    /// <summary>The unit calls this when it is created.</summary>
    public void Init(Entity _user)
    {
        user = _user;
        user.events.onTurnStart.Add(() => tilesMovedThisTurn.Value = 0);
    }

    /// <summary>None, or an empty list, when there is no way.</summary>
    public List<PathNode>? GetPath(PathNode _start, PathNode? _end, Func<PathNode, PathNode, bool>? _allowNodeTest) =>
        throw new NotImplementedException();

    /// <summary>
    /// All that it can reach, the start first. Use it at once: the next search empties this very list.
    /// </summary>
    public List<PathNode> GetMoveAreaNodes(PathNode? _node, Func<PathNode, PathNode, bool> _allowNodeTest) =>
        throw new NotImplementedException();

    /// <summary>
    /// The shortest walk to a place from which the attack reaches; one node when that is here, none when there is
    /// none.
    /// </summary>
    public List<PathNode>? GetPathInToAttackRange(Tile? _attackTile, AttackConfig _attackConfig, Entity? _defender,
        Vector3 _defenderPosition, int _usableAP) => throw new NotImplementedException();

    /// <summary>Whether a unit may step from one node to the next; searches ask it through their own test.</summary>
    /// <param name="_limitToAP">The whole way up to there must be affordable, with this many points.</param>
    public static bool AllowMove(PathNode _node1, PathNode _node2, Entity _user, bool _fogIsBlocking,
        bool _goThroughFriendly, bool _goThroughEnemies, int? _limitToAP, Tile? _targetTile = null) =>
        throw new NotImplementedException();

    /// <summary>Puts the unit on a free tile at once, as if it had stepped there.</summary>
    public void TeleportUnit(Transform _teleportTransform) => throw new NotImplementedException();

    public void CancelMovement() => cancelMovement?.Invoke();

    public bool IsMoving => throw new NotImplementedException();
    public bool IsRunning => throw new NotImplementedException();
    public bool IsImmobilized => throw new NotImplementedException();
    public bool IsFreeMovement => throw new NotImplementedException();

    /// <summary>It really is in the way now: alive, there, and not to be passed.</summary>
    public bool IsObstruction => throw new NotImplementedException();

    /// <summary>It is in a hiding spot, and somebody stands before it.</summary>
    public bool IsHidingSpotExitObstructed => throw new NotImplementedException();
}
