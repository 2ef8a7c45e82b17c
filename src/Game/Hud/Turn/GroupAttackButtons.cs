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

/// <summary>Lets a key work the switch of the group attack, unless it moves a selection.</summary>
public sealed class GroupAttackSwitch : Component
{
    protected override void OnStep()
    {
        if (HUD.HearsPress(PlayerBindings.Instance.playerActions.groupAttackSetup) && !Interface.Selected.Alive())
            Get<Toggle>()!.OnSubmit();
    }
}
