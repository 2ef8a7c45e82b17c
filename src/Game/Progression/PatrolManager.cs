namespace ZORV_HORDE.Environment.Patrol;

/// <summary>Sends the humans of the wave mode on patrol.</summary>
public sealed class PatrolManager : GameBehaviour
{
    /// <summary>Where a unit should go next; none when it should stay.</summary>
    public PatrolPoint? GetPoint(Entity _entity) => null;

    /// <summary>That of the section in which the unit stands.</summary>
    public SectionPatrolRoute? GetPatrolRoute(Entity? _entity) =>
        _entity.OrNone()?.CurrentRoom.OrNone()?.CurrentSection.OrNone()?.patrolRoute;
}
