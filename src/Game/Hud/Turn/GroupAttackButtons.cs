/// <summary>Sets off the group attack that the player has prepared: by a click, or by its key.</summary>
public sealed class GroupAttackButton : Component
{
    public void OnClick() => GroupAttack.Instance.OrNone()?.StartGroupAttack();

    protected override void OnStep()
    {
        if (HUD.HearsPress(PlayerBindings.Instance.playerActions.groupAttackExecute) && Get<Button>()!.Interactable
            && !TurnManager.IsSomeoneDoingSomething)
            OnClick();
    }
}

/// <summary>Takes back all orders for the group attack.</summary>
public sealed class GroupAttackCancelButton : Component
{
    public void OnClick()
    {
        GroupAttack.Instance.OrNone()?.CancelGroupAttack();
        // The preview of the last order would stay.
        FindInteractableObjects.Instance.ResetSelections();
    }
}

/// <summary>
/// Lets a key work the switch of the group attack, unless it moves a selection. While an order is carried out the switch is away, and
/// turns as soon as it is back: the next order is meant to go by it.
/// </summary>
public sealed class GroupAttackSwitch : Component
{
    /// <summary>The switch.</summary>
    public Toggle toggle = null!;

    bool isAsked;

    protected override void OnStep()
    {
        var isPressed = HUD.HearsPress(PlayerBindings.Instance.playerActions.groupAttackSetup) && !Interface.Selected.Alive();
        isAsked = Moment.IsPlayers && isAsked != isPressed;
        if (!isAsked || !toggle.IsActiveAndEnabled)
            return;
        isAsked = false;
        toggle.OnSubmit();
    }
}
