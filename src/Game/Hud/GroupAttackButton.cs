/// <summary>Sets off the group attack that the player has prepared: by a click, or by its key.</summary>
public sealed class GroupAttackButton : Component
{
    public void OnClick() => GroupAttack.Instance.StartGroupAttack();

    protected override void OnStep()
    {
        if (PlayerBindings.Instance.playerActions["Execute Group Attack"].Pressed
            && !TurnManager.IsSomeoneDoingSomething && !TimeManager.Instance.paused)
            OnClick();
    }
}
