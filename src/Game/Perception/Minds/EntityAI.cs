namespace Game.Abilities;

/// <summary>
/// How the computer plays a unit: pass after pass, by how alert the unit is, for as long as the passes change something.
/// It lies on an ability, so that it is given and taken like one; but the turn loop drives it, not the ability.
/// </summary>
public class EntityAI : AbilityEffect
{
    /// <summary>Passes that may follow one in which nothing changed.</summary>
    public int extraLoopPasses = 2;

    [GameSave] bool turnAllowed;

    /// <summary>Passes in a row in which nothing changed.</summary>
    int passesMade;

    /// <summary>The present pass has spent an attack action.</summary>
    protected bool attacked { get; set; }

    /// <summary>The unit that is played, and what it knows. No turn is allowed without both.</summary>
    protected Entity Self => User!;
    protected Unit Memory => Self.unit!;

    protected bool HasPatrol => Memory.patrolRoute.Alive() || Memory.patrolManager.Alive();

    public bool ShouldDoTurn()
    {
        turnAllowed = User.OrNone() is { IsAlive: true } entity
            && entity.unit.OrNone() is { IsAnActor: false, isAIEnabled: true };
        return turnAllowed && !GameStateManager.IsOver;
    }

    public bool ShouldLoopTurn(Entity entity) => !GameStateManager.IsOver && entity.Alive() && entity.IsAlive
        && entity.Object.Active && !entity.completedTurn && passesMade <= extraLoopPasses;

    /// <summary>The unit's whole turn.</summary>
    public virtual IEnumerator DoTurn(Entity entity)
    {
        entity.completedTurn = !ShouldDoTurn();
        if (entity.completedTurn)
            yield break;
        Memory.allowPatrol = true;
        entity.events.onAIStart.Raise();
        yield return HandleAbilities(entity);
        // An ability that answered the start of the turn may have taken the unit out of play.
        for (passesMade = 0; User.Alive() && User.IsAlive;)
        {
            yield return Pass(entity);
            if (!ShouldLoopTurn(entity))
                break;
        }
        entity.events.onAIEnd.Raise();
        yield return HandleAbilities(entity);
    }

    IEnumerator Pass(Entity entity)
    {
        var memory = Memory;
        var (state, points) = (memory.alertState, entity.ap.data.Value);
        attacked = false;
        // On the unit: when that is switched off the pass ends, and the turn still comes to its proper end.
        if (PassOf(state) is { } steps)
            yield return entity.Run(steps);
        var isIdle = entity.ap.data.Value == points && memory.alertState == state && !attacked;
        passesMade = isIdle ? passesMade + 1 : 0;
        // A battle that is decided leaves its reactions in the queue.
        while (!GameStateManager.IsOver && Reactions.Instance.ShouldHandleReactions)
            yield return Reactions.Instance.HandleReactions();
        if (passesMade < extraLoopPasses && entity.Alive()
            && (memory.alertState != state || entity.HasAA && memory.AttackableEnemiesInVision.Count > 0))
            entity.completedTurn = false;
    }

    IEnumerator? PassOf(Unit.AlertState state) => state switch
    {
        Unit.AlertState.Calm => CalmTurn(),
        Unit.AlertState.Suspicious => SuspiciousTurn(),
        Unit.AlertState.Alert => AlertTurn(),
        _ => null,
    };

    public static IEnumerator HandleAbilities(Entity entity)
    {
        while (TurnManager.IsEntityUsingAbility(entity))
            yield return null;
        if (Reactions.Instance.ShouldHandleReactions)
            yield return Reactions.Instance.HandleReactions();
    }

    protected virtual IEnumerator CalmTurn() { yield break; }

    protected virtual IEnumerator SuspiciousTurn()
    {
        CalmDownIfDone();
        yield break;
    }

    protected virtual IEnumerator AlertTurn() { yield break; }

    /// <summary>Suspicion ends when nothing is left to look into; an alarm doesn't.</summary>
    protected void CalmDownIfDone()
    {
        if (!Memory.TileToInvestigate.Alive() && Memory.alertState != Unit.AlertState.Alert)
            Memory.BecomeCalm();
    }

    protected IEnumerator Do(SceneObject? action, object? target = null)
    {
        if (Self.actions.Alive())
            yield return Self.actions.DoAction(action, target);
    }

    protected IEnumerator MoveTo(Tile tile) => Do(DefaultActions.Instance.move, tile.Object);

    protected IEnumerator Face(Tile tile) => Self.rotation.RotateToFace(EntityRotation.RotationMethod.Smart, tile.Object);

    /// <summary>
    /// Walks towards the tile. A unit that has the points and can't make a step only looks there: else it would try again for
    /// good. One that is held, or has spent them, goes there in a later turn.
    /// </summary>
    protected IEnumerator Follow(Tile lead)
    {
        if (!Self.HasAP)
            yield break;
        // Whoever guards a place goes back to it in the next turn, so that there is time to slip by.
        Memory.allowPatrol &= Memory.patrolRoute.OrNone() is not { route.Count: 1 };
        yield return MoveTo(lead);
        // A unit that hasn't moved may have opened a door, and see an enemy behind it now.
        if (Self.movement.tilesMovedThisTurn.Value > 0 || Memory.AttackableEnemiesInVision.Count > 0)
            yield break;
        yield return Face(lead);
        Memory.BeDoneWith(lead);
    }

    /// <summary>Its round is the single point where it stands, and it looks the way that it should there.</summary>
    bool IsOnPost => Memory.patrolRoute.OrNone() is { route: [var post] } && Self.CurrentTile == post.CurrentTile
        && Maths.Nearly(Self.Transform.Forward, post.Transform.Forward);

    /// <summary>One leg of its round, if it has one and the points to walk.</summary>
    protected IEnumerator Patrol()
    {
        if (Self.HasAP && HasPatrol && !IsOnPost)
            yield return Do(DefaultActions.Instance.patrolAction);
    }

    /// <summary>Walks to what it wants to look into, and calms down when there is nothing.</summary>
    protected IEnumerator InvestigateSuspicions()
    {
        if (!Self.HasAP)
            yield break;
        if (Memory.TileToInvestigate.OrNone() is { } tile)
            yield return Follow(tile);
        CalmDownIfDone();
    }
}
