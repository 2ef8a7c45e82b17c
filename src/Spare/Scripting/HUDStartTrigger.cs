/// <summary>Goes off, once, when the hub's screen is ready.</summary>
public sealed class HUDStartTrigger : HookTrigger
{
    protected override void Hook() => Listen(TutorialEvents.onMasterHudInitialize, SetOffAndLeave);
}
