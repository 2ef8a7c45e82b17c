/// <summary>A bar that moves at an even pace toward what it is told.</summary>
public sealed class LoadingBar : Component
{
    /// <summary>Grows from the left of its parent.</summary>
    public RectTransform? rect;

    /// <summary>Whole bars a second.</summary>
    public float speed = 1;

    /// <summary>Shows the bar's share as well.</summary>
    public Slider? loadingSlider;

    /// <summary>Says that something is loading.</summary>
    public Label? text;

    /// <summary>The text is the percentage.</summary>
    public bool isDownloadText;

    public float target { get; private set; }

    public void SetLoadingBar(float percent)
    {
        target = percent;
        if (text.Alive())
            text.Text = isDownloadText ? $"{percent * 100} %" : LocaliseUtil.GetTerm("loading/bar");
    }

    public void EnableProgressText(bool shown) => text.OrNone()?.Object.SetActive(shown);
    public void EnableDownloadText(bool enable) => isDownloadText = enable;

    public void ResetLoadingBarData()
    {
        EnableProgressText(false);
        target = 0;
        if (loadingSlider.Alive())
            loadingSlider.Value = 0;
    }

    protected override void OnFirstStep() => rect.OrNone()?.AnchorHigh = Vector2.UnitY;

    protected override void OnLateStep()
    {
        if (rect.Alive())
            rect.AnchorHigh = new(Maths.MoveToward(rect.AnchorHigh.X, target, speed * Time.Step), 1);
        if (loadingSlider.Alive())
            loadingSlider.Value = Maths.MoveToward(loadingSlider.Value, target, speed * Time.Step);
    }
}

/// <summary>
/// Keeps the camera from drawing a level that is still put together: it has no fog yet, and frames are quicker.
/// </summary>
public sealed class Blindfold : Component
{
    protected override void OnFirstStep()
    {
        if (Camera.Main.OrNone() is { } eye)
            Run(UntilReady(eye));
    }

    static IEnumerator UntilReady(Camera eye)
    {
        var mask = eye.Mask;
        eye.Mask = 0;
        while (InitialisationManager.progress < 1)
            yield return null;
        eye.Mask = mask;
    }
}
