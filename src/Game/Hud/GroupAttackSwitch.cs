/// <summary>Lets a key work the switch of the group attack.</summary>
public sealed class GroupAttackSwitch : Component
{
    protected override void OnStep()
    {
        if (PlayerBindings.Instance.playerActions["Switch Group Attack"].Pressed && !TimeManager.Instance.paused)
            Get<Toggle>()!.OnSubmit();
    }
}
