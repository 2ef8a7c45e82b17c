using Game.Abilities;

/// <summary>What the player may do with an ability now, whichever button shows it.</summary>
public static class AbilityUse
{
    /// <summary>Somebody acts, or an ability's effect runs. Picking a target doesn't count.</summary>
    public static bool IsEntityDoingSomething => LifeformManager.Instance.AllEntities.Exists(static unit =>
        unit.Alive() && unit.IsActiveAndEnabled && unit.IsAlive
        && (unit.abilities.OrNone() is { HasAbilityEffectInUse: true } || unit.actions.OrNone()?.ActionInUse.Alive() == true));

    /// <summary>The player is choosing a target.</summary>
    public static bool IsPicking => FindInteractableObjects.SelectedUnit.OrNone()?.abilities.OrNone()
        ?.Instances.Exists(static ability => ability.isPicking) == true;

    /// <param name="isBattleBusy">From a caller that asks for many abilities at once.</param>
    public static bool CanUse([NotNullWhen(true)] Ability? ability, bool? isBattleBusy = null) =>
        !TimeManager.Instance.paused && ability.Alive() && ability.User.OrNone() is { } user
        && (!user.movement.IsImmobilized || user.isGroupAttacking)
        && !ability.InUse && ability.IsUsable && TurnManager.IsPlayersTurn && Lesson.Allows(ability)
        && !(isBattleBusy ?? TurnManager.IsSomeoneDoingSomething)
        && !user.IsMyGroupAttackAbilityActive && ability.targets.Count == 0;

    public static bool CanCancel([NotNullWhen(true)] Ability? ability) =>
        ability.Alive() && !TimeManager.Instance.paused
        && (ability.IsCancellable && Lesson.Allows(ability) || ability.isPicking) && !IsEntityDoingSomething;

    /// <summary>The player is offered a button for the ability.</summary>
    public static bool IsOffered(Entity unit, Ability ability) =>
        ability.abilityType == AbilityType.Activated && ability.displayOnAbilityBar
        && !DisableUnitActionPassiveEffect.IsActionDisabled(unit, ability.Prefab.OrNone()?.Object);

    /// <summary>Cancels an ability a frame later, so that the pick doesn't take the click for its own.</summary>
    public static IEnumerator Cancel(Ability ability)
    {
        ability.OnEndPreview();
        yield return null;
        ability.OrNone()?.Cancel();
        BattlePulse.Instance.Stir();
    }

    public static void Begin(Ability ability)
    {
        ability.Run(ability.Begin());
        BattlePulse.Instance.Stir();
    }

    /// <summary>The turns that it still cools down, unless a click would cancel it.</summary>
    public static void ShowCooldown(Ability ability, SceneObject badge, Label turns)
    {
        badge.SetActive(ability.IsCoolingDown && !CanCancel(ability));
        if (badge.ActiveSelf)
            turns.Show(ability.currentCooldown);
    }
}
