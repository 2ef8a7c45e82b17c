namespace Tarnwick;

/// <summary>
/// Covers the screen with a colour. It counts steps, not seconds, so that a long frame skips nothing of it. Where all frames are
/// long, the steps grow, or a new screen would stay dark for many seconds.
/// </summary>
public sealed class FadeToColorTransition : SceneTransition
{
    const float stepIn = 0.05f, stepOut = 0.015f, pause = 0.01f;

    /// <summary>The most seconds that a half of length 1 takes.</summary>
    const float longest = 1.5f;

    /// <summary>How long each half takes: 1 is 20 steps in and 67 out. Beyond 1 the last colour is held.</summary>
    public float fadeInTime = 1, fadeOutTime = 1;

    /// <summary>A picture in place of the plain colour.</summary>
    public Sprite? texture;

    /// <summary>The colours that the covering goes between.</summary>
    public Colour fadeInStart = Colour.Clear, fadeInEnd = Colour.Black;

    /// <summary>The colours that the uncovering goes between.</summary>
    public Colour fadeOutStart = Colour.Black, fadeOutEnd = Colour.Clear;

    /// <summary>The order of the canvas that covers the screen.</summary>
    public int sortingOrder;

    /// <summary>Nothing below it can be clicked.</summary>
    public bool raycastTarget;

    /// <summary>Holds the picture.</summary>
    public Canvas? canvas;

    /// <summary>Fills the screen.</summary>
    public Picture? image;

    public override bool IsValid => image.Alive();

    public override void Begin()
    {
        base.Begin();
        if (!image.Alive())
            return;
        image.Tint = fadeInStart;
        image.Object.SetActive(true);
    }

    protected override void OnCreate()
    {
        if (canvas.Alive())
            (canvas.Space, canvas.Order) = (CanvasSpace.Screen, sortingOrder);
        if (!image.Alive())
            return;
        image.Rect.Fill();
        (image.Sprite, image.KeepsShape, image.Tint, image.CatchesPointer) = (texture, false, Colour.Clear, raycastTarget);
    }

    protected override void OnStep()
    {
        if (HasProcessed && image.Alive() && image.Tint.A < FadePanel.Hides)
            image.CatchesPointer = false;
    }

    protected override IEnumerator TransitionIn()
    {
        yield return Wait.FrameEnd;
        yield return Fade(fadeInStart, fadeInEnd, fadeInTime, stepIn);
    }

    protected override IEnumerator TransitionOut() => Fade(fadeOutStart, fadeOutEnd, fadeOutTime, stepOut);

    IEnumerator Fade(Colour from, Colour to, float length, float step)
    {
        if (!image.Alive())
        {
            yield return Wait.RealSeconds(pause);
            yield break;
        }
        var stride = step;
        for (var timer = 0f; timer < length; stride = MathF.Max(step, Time.RealStep / longest))
        {
            image.Tint = Colour.Lerp(from, to, MathF.Min(timer += stride, 1));
            yield return Wait.RealSeconds(pause);
        }
        image.Tint = to;
    }
}
