/// <summary>Narrows the picture for a cutscene.</summary>
public sealed class BlackBarsController : Component
{
    public enum LerpingDirection { In, Out }

    /// <summary>How much of the screen's height each bar takes.</summary>
    public float percentageOfScreen = 15;

    List<BlackBar> blackbars = [];

    /// <summary>None outside a battle.</summary>
    public static BlackBarsController? Instance { get; private set; }

    public LerpingDirection lerpDirection { get; private set; } = LerpingDirection.Out;

    protected override void OnCreate() => (Instance, blackbars) = (this, AllBelow<BlackBar>());

    public void ShowBars() => Move(LerpingDirection.In);
    public void HideBars() => Move(LerpingDirection.Out);
    public void ToggleBar() => Move(lerpDirection == LerpingDirection.In ? LerpingDirection.Out : LerpingDirection.In);

    void Move(LerpingDirection direction)
    {
        StopRoutines();
        lerpDirection = direction;
        foreach (var bar in blackbars)
            Run(bar.GrowTo(direction == LerpingDirection.In ? percentageOfScreen / 100 : 0));
    }
}

/// <summary>A picture along the upper or lower edge of the screen.</summary>
public sealed class BlackBar : Component
{
    public enum Positioning { Top, Bottom }

    /// <summary>The edge of the screen that the bar lies along.</summary>
    public Positioning positioning;

    /// <summary>Seconds in which it comes or goes.</summary>
    public float lerpTime = 2;

    /// <summary>
    /// The share of the screen's height that the bar takes now, so that it fits a window that changes its size.
    /// </summary>
    public float Share
    {
        get;
        private set
        {
            field = value;
            var rect = (RectTransform)Transform;
            (rect.AnchorLow, rect.AnchorHigh) = positioning == Positioning.Top
                ? (new(0, 1 - value), Vector2.One)
                : (Vector2.Zero, new Vector2(1, value));
            Get<Picture>().OrNone()?.enabled = value > 0;
        }
    }

    protected override void OnCreate() => Share = 0;

    public IEnumerator GrowTo(float share)
    {
        for (float from = Share, time = 0; (time += Time.Step) < lerpTime;)
        {
            Share = float.Lerp(from, share, time / lerpTime);
            yield return null;
        }
        Share = share;
    }
}
