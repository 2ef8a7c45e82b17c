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
        AllBelow<Picture>().ForEach(picture => picture.Tint.A = alpha);
        AllBelow<Label>().ForEach(label => label.Colour.A = alpha);
    }
}

namespace UI.Battle
{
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
}
