namespace UI.Battle;

/// <summary>A unit's armour, while it has any.</summary>
public sealed class ArmourCounter : OverheadPiece
{
    /// <summary>All that is seen of the armour.</summary>
    public SceneObject armourGroup = null!;

    /// <summary>Shows the unit's armour.</summary>
    public Label armourText = null!;

    protected override void SetUp() => Follow(entity.armour, () =>
    {
        armourText.Text = HudText.Below(999, entity.armour.data.Value);
        armourGroup.SetActive(entity.armour.data.Value > 0 && entity.uiInfo.OrNone() is not { DisplayArmour: false });
    });
}
