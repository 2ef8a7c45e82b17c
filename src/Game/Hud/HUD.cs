/// <summary>The battle's screen.</summary>
public sealed class HUD : Component
{
    public DamagePreviewUI? damagePreview;
    public DoorUnlockCostPreview? doorUnlockCostPreview;

    /// <summary>None where no battle is shown.</summary>
    public static HUD? Instance { get; private set; }

    protected override void OnCreate() => Instance = this;
}
