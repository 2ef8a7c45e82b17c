using UI.General;

namespace UI.Battle;

/// <summary>Fades its unit's signs while that isn't selected. While it is, they lie over those of its neighbours.</summary>
public sealed class FadeHudBasedOnSelection : OverheadPiece
{
    const float seconds = 0.2f;

    /// <summary>How much is seen of the signs while the unit isn't selected.</summary>
    public float fadeOutAlpha;

    protected override void SetUp()
    {
        On.Add(entity.events.onSelected, () => Fade(fadeOutAlpha, 1));
        On.Add(entity.events.onDeselected, () => Fade(1, fadeOutAlpha));
        var isSelected = entity.uiInfo.OrNone() is { isSelected: true };
        Get<CanvasGroup>()!.Alpha = isSelected ? 1 : fadeOutAlpha;
        Get<Canvas>()!.Order = isSelected ? 1 : 0;
    }

    void Fade(float from, float to)
    {
        Get<FadeInOutCanvasGroup>()!.Fade(from, to, seconds, 0, false);
        Get<Canvas>()!.Order = to > from ? 1 : 0;
    }
}
