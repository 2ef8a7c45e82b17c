/*
 * Sets the opacity at set-up from the unit's present selection, then again at each selection
 * event, so a piece made for an already selected unit starts bright.
 */
using UI.General;

/// <summary>Dims every picture and text below it while its unit isn't selected.</summary>
public sealed class FadeHudBasedOnSelection : OverheadPiece
{
    const float dimmed = 0.6f;

    protected override void SetUp()
    {
        On.Add(entity.events.onSelected, () => SetImagesAlpha(1));
        On.Add(entity.events.onDeselected, () => SetImagesAlpha(dimmed));
        SetImagesAlpha(entity.uiInfo.OrNone() is { isSelected: true } ? 1 : dimmed);
    }

    public void SetImagesAlpha(float alpha)
    {
        // Searched anew at each call, so pictures added since the last change are caught too.
        AllBelow<Picture>().ForEach(picture => picture.Tint.A = alpha);
        AllBelow<Label>().ForEach(label => label.Colour.A = alpha);
    }
}
