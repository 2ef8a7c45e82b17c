/// <summary>The battle's screen: what others drive of it.</summary>
public sealed class HUD : Component
{
    public UnitCardTemplate? unitCard;
    public DamagePreviewUI? damagePreview;
    public DoorUnlockCostPreview? doorUnlockCostPreview;

    /// <summary>None where no battle is shown.</summary>
    public static HUD? Instance { get; private set; }

    protected override void OnCreate() => Instance = this;
}
