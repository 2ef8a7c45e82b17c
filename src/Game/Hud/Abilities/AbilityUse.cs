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

    /// <summary>What keeps the player from using an ability at rest: a term.</summary>
    public static string? WhyNot(Ability ability) => ability.User.OrNone() is not { } user ? "ui/abilities/not_now"
        : user.movement.IsImmobilized ? "ui/battle/held"
        : user.IsMyGroupAttackAbilityActive ? "ui/abilities/one_chosen"
        : ability.Refusal;

    /// <summary>Tells the player why he can't use an ability. One at work he has used, and while anybody is busy he can use none.</summary>
    public static void Explain(Ability ability) => InfoNotificationManager.Explain(
        ability.InUse ? null
        : TurnManager.IsSomeoneDoingSomething ? TurnManager.WhyNotYet
        : ability.CanPay ? WhyNot(ability) : AbilityTexts.Costs(ability));

    /// <param name="isBattleBusy">From a caller that asks for many abilities at once.</param>
    public static bool CanUse([NotNullWhen(true)] Ability? ability, bool? isBattleBusy = null) =>
        !TimeManager.Instance.paused && ability.Alive() && !ability.InUse && TurnManager.IsPlayersTurn && Lesson.Allows(ability)
        && !(isBattleBusy ?? TurnManager.IsSomeoneDoingSomething) && WhyNot(ability) is null;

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
        FindInteractableObjects.Instance.OrNone()?.ResetSelections();
        BattlePulse.Instance.Stir();
    }

    /// <summary>
    /// What was shown of an order may no longer be true after it, and the next click would carry that out. An aim begins at what is
    /// pointed at.
    /// </summary>
    public static void Begin(Ability ability)
    {
        if (!ability.IsAimed)
            FindInteractableObjects.Instance.OrNone()?.ResetSelections();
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
