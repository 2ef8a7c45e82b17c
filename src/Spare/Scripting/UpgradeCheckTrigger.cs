/// <summary>Goes off when a unit is upgraded, with whatever.</summary>
public sealed class UpgradeCheckTrigger : EnabledTrigger
{
    protected override void StartListening() => Listen(Bus.onEntityUpgrade, _ => SetOffIfActive());
}
