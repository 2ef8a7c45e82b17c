namespace ZORV_HORDE.Environment.Patrol;

/// <summary>Sends the humans of the wave mode to where the aliens are.</summary>
public sealed class PatrolManager : GameBehaviour
{
    /// <summary>The route of those who follow the player: its first point is where the Matriarch last ended a turn.</summary>
    public PatrolRoute? matriachPatrolRoute;

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        GlobalEventsManager.Instance.onEndTurn.Add(OnTurnEnd);
    }

    /// <summary>Where a unit should go next; none when it should stay.</summary>
    public PatrolPoint? GetPoint(Entity entity)
    {
        // Who has found nobody there, or no way there, looks elsewhere before he tries again.
        if (entity.unit.OrNone() is { followPlayer: true } hunter
            && matriachPatrolRoute.OrNone()?.ClosestPatrolPoint(entity.Object).OrNone() is { } trail
            && trail != hunter.currentPatrolPoint)
            return trail;
        if (SectionOf(entity).OrNone() is not { } here)
            return null;
        var goal = here.ContainAliens ? here : EnvironmentManager.Instance.OrNone()?.Sections.Living().Find(other => other.ContainAliens);
        return goal.OrNone()?.patrolRoute.OrNone()?.ClosestPatrolPoint(entity.Object);
    }

    /// <summary>The route of the section in which the unit stands.</summary>
    public SectionPatrolRoute? GetPatrolRoute(Entity? entity) => SectionOf(entity).OrNone()?.patrolRoute;

    static Section? SectionOf(Entity? unit) => unit.OrNone()?.CurrentRoom.OrNone()?.CurrentSection;

    void OnTurnEnd(TurnManager.TurnType turn)
    {
        // Nobody gets into her locker, but up to its door.
        if (turn != TurnManager.TurnType.Human && HordeManager.Instance.OrNone()?.PlayerEntity.OrNone()?.MovementTile.OrNone() is { } here)
            matriachPatrolRoute.OrNone()?.MoveFirstPoint(here.Transform);
    }
}
