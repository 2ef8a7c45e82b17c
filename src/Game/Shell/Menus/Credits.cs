using UI.General;

/// <summary>Rolls the names by, says a last word, and goes.</summary>
public sealed class Credits : Component
{
    const float messageFade = 1, leavingFade = 0.5f;

    /// <summary>Holds the names.</summary>
    public ScrollView nameScroll = null!;

    /// <summary>Seconds before the names move, and after they have passed.</summary>
    public float scrollStartDelay = 2, scrollEndDelay = 2;

    /// <summary>The share of the list that passes in a second.</summary>
    public float scrollSpeed = 0.01f;

    /// <summary>The last word.</summary>
    public FadeInOutCanvasGroup endMessage = null!;

    Routine? cr_Scroll;

    FadeInOutCanvasGroup Whole => Get<FadeInOutCanvasGroup>()!;

    protected override void OnEnable()
    {
        (nameScroll.Offset, endMessage.canvasGroupAlpha, Whole.canvasGroupAlpha) = (0, 0, 1);
        Whole.SetInteractable(true);
        cr_Scroll?.Stop();
        cr_Scroll = Run(Scroll(scrollStartDelay, scrollEndDelay));
    }

    public void AdvanceScroll() => nameScroll.Offset += Time.Step * scrollSpeed * nameScroll.Spare;

    IEnumerator Scroll(float startDelay, float endDelay)
    {
        // The list has no length before it has been laid out.
        yield return startDelay > 0 ? Wait.Seconds(startDelay) : Wait.FrameEnd;
        for (; nameScroll.Offset < nameScroll.Spare; AdvanceScroll())
            yield return null;
        endMessage.FadeIn(messageFade);
        yield return Wait.Seconds(endDelay);
        Whole.SetInteractable(false);
        Whole.FadeOut(leavingFade);
    }
}
