namespace ZORV_HORDE.Environment.Patrol;

/// <summary>Sends the humans of the wave mode to where the aliens are.</summary>
public sealed class PatrolManager : GameBehaviour
{
    /// <summary>For those who follow the player: its first point goes to the Matriarch when her turn ends.</summary>
    public PatrolRoute? matriachPatrolRoute;

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        GlobalEventsManager.Instance.onEndTurn.Add(OnTurnEnd);
    }

    /// <summary>Where a unit should go next; none when it should stay.</summary>
    public PatrolPoint? GetPoint(Entity _entity)
    {
        if (_entity.unit.OrNone() is { followPlayer: true })
            return matriachPatrolRoute.OrNone()?.ClosestPatrolPoint(_entity.Object);
        if (SectionOf(_entity).OrNone() is not { } here)
            return null;
        var goal = here.ContainAliens ? here : EnvironmentManager.Instance.OrNone()?.Sections.Living().Find(other => other.ContainAliens);
        return goal.OrNone()?.patrolRoute.OrNone()?.ClosestPatrolPoint(_entity.Object);
    }

    /// <summary>That of the section in which the unit stands.</summary>
    public SectionPatrolRoute? GetPatrolRoute(Entity? _entity) => SectionOf(_entity).OrNone()?.patrolRoute;

    static Section? SectionOf(Entity? unit) => unit.OrNone()?.CurrentRoom.OrNone()?.CurrentSection;

    void OnTurnEnd(TurnManager.TurnType _turn)
    {
        if (_turn != TurnManager.TurnType.Human && HordeManager.Instance.OrNone()?.PlayerEntity.OrNone() is { } matriarch)
            matriachPatrolRoute.OrNone()?.MoveFirstPoint(matriarch.Transform);
    }
}
