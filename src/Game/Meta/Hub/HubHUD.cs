using Brisko.Widget;

/// <summary>What stands at the edge of the hub: the player's name, the currencies and the button of the side menu.</summary>
public sealed class HubHUD : Widget
{
    /// <summary>Opens and closes the side menu.</summary>
    public Button? sideMenuBtn;

    /// <summary>These make way for screens that need the room.</summary>
    public SceneObject? inventoryBtn, soundSettingBtn, playerName;

    /// <summary>Shows the player's name.</summary>
    public Label? nameTextField;

    /// <summary>Slides in from the side.</summary>
    public SideMenuView? sideMenuView;

    /// <summary>Holds the counters.</summary>
    public SceneObject? currencyDisplay;

    bool toggleSideMenu;

    public void ToggleSideMenu()
    {
        if (toggleSideMenu = !toggleSideMenu)
            sideMenuView.OrNone()?.Show(true);
        else
            sideMenuView.OrNone()?.Hide(false, true, false);
    }

    public void ShowPersonalParts(bool shown) =>
        new[] { playerName, soundSettingBtn, inventoryBtn }.Living().ForEach(part => part.SetActive(shown));

    public override void Hide(bool IsPlayTween, bool setActive, bool disableCanvas) => base.Hide(IsPlayTween, false, true);

    protected override void OnCreate()
    {
        sideMenuBtn.OrNone()?.OnClick.Add(ToggleSideMenu);
        this.WhenPlayerIsKnown(() => nameTextField.OrNone()?.Text =
            PlayerState.Instance.USER_NAME is { Length: > 0 } name ? name : PlayerState.Instance.USER_ID);
        TutorialEvents.onMasterHudInitialize?.Invoke();
    }
}

/// <summary>Slides in over the hub, but over no screen.</summary>
public sealed class SideMenuView : Widget
{
    const float slideTime = 0.5f;

    /// <summary>What slides. It stands where it is closed, and comes to 0.</summary>
    public RectTransform sideMenuPanel = null!;

    /// <summary>The curve of both slides.</summary>
    public Ease introEase;

    float defaultMenuPosition;
    Tween? slide;

    public void HideWidget() => Hide(true, false, true);

    public override void Show(bool IsPlayTween)
    {
        if (WidgetManager.Instance.OrNone() is not { TotalCount: > 0 })
            base.Show(IsPlayTween);
    }

    protected override void OnCreate()
    {
        defaultMenuPosition = sideMenuPanel.Place.X;
        OnShow.Add(() => Slide(0, null));
        OnHide.Add(() => Slide(defaultMenuPosition, () =>
        {
            Object.SetActive(false);
            DisableCanvasOnHide();
        }));
    }

    /// <summary>A slide that is under way ends first, and leads into this one instead of its own end.</summary>
    void Slide(float x, Action? done)
    {
        if (slide is { IsPlaying: true })
            slide.Then(Start);
        else
            Start();

        void Start() => slide = sideMenuPanel.SlideTo(sideMenuPanel.Place with { X = x }, slideTime).Eased(introEase).Then(done);
    }
}
