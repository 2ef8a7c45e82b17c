/// <summary>Nothing raises its hook: it goes off when a list calls it.</summary>
public sealed class PlayerEntitySelectTrigger : HookTrigger
{
    protected override void Hook() => Listen(TutorialEvents.onPlayerEntitySelected, SetOffUnlessSpent);
}
