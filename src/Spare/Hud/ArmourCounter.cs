/// <summary>A unit's armour in a frame, which stays when the armour is gone.</summary>
public sealed class ArmourCounter : OverheadPiece
{
    /// <summary>The frame around the number.</summary>
    public Picture armourUIImage = null!;

    /// <summary>Shows the unit's armour.</summary>
    public Label armourText = null!;

    /// <summary>The colour of the frame and of the number.</summary>
    public Colour alphaColor = new(1, 1, 1, 0.6f);

    /// <summary>Seconds that a fade takes.</summary>
    public float duration = 0.3f;

    protected override void SetUp()
    {
        Paint(alphaColor);
        Follow(entity.armour, SetValues);
    }

    void SetValues()
    {
        armourText.Text = HudText.Below(900, entity.armour.data.Value);
        armourUIImage.enabled = armourText.enabled = entity.armour.data.Value > 0 || entity.originalArmour > 0;
    }

    /// <summary>A fade that doesn't end opaque ends unseen.</summary>
    public void FadeArmourFrame(Colour start, Colour end) =>
        Tween.Number(this, 0, 1, duration, share => Paint(Colour.Lerp(start, end, share))).Then(() =>
        {
            if (end.A != 1)
                armourUIImage.enabled = armourText.enabled = false;
        });

    void Paint(Colour colour) => armourUIImage.Tint = armourText.Colour = colour;
}
