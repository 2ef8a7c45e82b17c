// Whether the battle is at rest: whoever wants to start something asks here first.
public sealed partial class TurnManager
{
    /// <summary>Somebody reacts, dies, acts or uses an ability.</summary>
    public static bool IsSomeoneDoingSomething =>
        IsSomeoneReacting || LifeformManager.Instance.AllEntities.Exists(IsEntityDoingSomething);

    /// <summary>
    /// Why a key, a button or an order of the player's does nothing now: a term. Who aims waits for nobody, and a lesson says itself
    /// what is next.
    /// </summary>
    public static string? WhyNotYet =>
        Instance.OrNone() is { waitsForPlayer: true } && IsSomeoneDoingSomething && !AbilityUse.IsPicking && !Lesson.IsUnderWay
            ? "ui/battle/not_yet" : null;

    public static bool IsEntityDoingSomething(Entity? entity)
    {
        if (!entity.Alive())
            return false;
        if (entity.IsDying)
            return true;
        if (entity.isExiled || !entity.Object.Active)
            return false;
        if (IsEntityUsingAbility(entity))
            return true;
        // An order for the group attack counts from the moment when it is carried out.
        return entity.actions.OrNone() is { } actions
            && (!entity.isGroupAttacking && actions.action.OrNone() is { inUse: true }
                || actions.ActionInUse.Alive() || actions.IsCarryingOutOrder);
    }

    public static bool IsSomeoneUsingAnAbility =>
        IsSomeoneReacting || LifeformManager.Instance.AllEntities.Exists(IsEntityUsingAbility);

    public static bool IsEntityUsingAbility(Entity? entity) =>
        entity.Alive() && entity.abilities.Alive() && entity.abilities.HasAbilityInUse;

    /// <summary>Some unit has an order for the group attack, or carries one out.</summary>
    public static bool IsSomeoneGroupAttacking => LifeformManager.Instance.AllEntities
        .Exists(entity => entity.Alive() && entity.actions.Alive() && entity.actions.action.Alive());

    /// <summary>No alien has action points left.</summary>
    public static bool IsAPDrained => !LifeformManager.Instance.AlienCharacterEntities.Exists(alien => alien.HasAP);

    /// <summary>No alien has attack actions left.</summary>
    public static bool IsAADrained => !LifeformManager.Instance.AlienCharacterEntities.Exists(alien => alien.HasAA);

    static bool IsSomeoneReacting => Reactions.Instance.Alive() && Reactions.Instance.IsReacting;
}
