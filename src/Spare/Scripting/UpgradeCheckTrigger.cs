/// <summary>Nothing tells of upgrades: it goes off when a list calls it.</summary>
public sealed class UpgradeCheckTrigger : EnabledTrigger
{
    protected override void StartListening() => Listen(Bus.onEntityUpgrade, _ => SetOffIfActive());
}
