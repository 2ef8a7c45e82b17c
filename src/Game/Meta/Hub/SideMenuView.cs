using Brisko.Widget;

/// <summary>Slides in over the hub, but over no screen.</summary>
public sealed class SideMenuView : Widget
{
    /// <summary>The part that slides. It stands where it is closed, and comes to 0.</summary>
    public RectTransform sideMenuPanel = null!;

    /// <summary>The curve of both slides.</summary>
    public Ease introEase;

    /// <summary>False from the moment when it begins to close.</summary>
    public bool IsOpen { get; private set; }

    public void HideWidget() => Hide(true, false, true);

    public override void Show(bool IsPlayTween)
    {
        if (WidgetManager.Instance.OrNone() is not { TotalCount: > 0 })
            base.Show(IsPlayTween);
    }

    protected override void OnEnable() => WidgetManager.Instance!.OnWidgetPushEvent.Add(MakeWay);
    protected override void OnDisable() => WidgetManager.Instance.OrNone()?.OnWidgetPushEvent.Remove(MakeWay);

    void MakeWay(Widget screen) => HideWidget();

    protected override void OnCreate()
    {
        var controller = new SideMenuController(this);
        OnShow.Add(() => IsOpen = true);
        OnShow.Add(controller.ShowView);
        OnHide.Add(() => IsOpen = false);
        OnHide.Add(controller.HideView);
    }
}

public sealed class SideMenuController(SideMenuView view) : BaseController<SideMenuView>(view)
{
    const float slideTime = 0.5f;

    readonly float defaultMenuPosition = view.sideMenuPanel.Place.X;
    Tween? slide;

    public void ShowView() => Slide(0, null);

    public void HideView() => Slide(defaultMenuPosition, () =>
    {
        View.Object.SetActive(false);
        View.DisableCanvasOnHide();
    });

    /// <summary>A slide that is under way ends first, and leads into this one instead of its own end.</summary>
    void Slide(float x, Action? done)
    {
        var panel = View.sideMenuPanel;
        if (slide is { IsPlaying: true })
            slide.Then(Start);
        else
            Start();

        void Start() => slide = panel.SlideTo(panel.Place with { X = x }, slideTime).Eased(View.introEase).Then(done);
    }
}
