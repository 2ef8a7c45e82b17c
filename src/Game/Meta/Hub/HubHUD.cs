using Brisko.Widget;

/// <summary>What stands at the edge of the hub: the player's name, the currencies and the button of the side menu.</summary>
public sealed class HubHUD : Widget
{
    /// <summary>Opens and closes the side menu.</summary>
    public Button? sideMenuBtn;

    /// <summary>Parts of the hub that make way for screens that need the room.</summary>
    public SceneObject? inventoryBtn, soundSettingBtn, playerName;

    /// <summary>Shows the player's name.</summary>
    public Label? nameTextField;

    /// <summary>Slides in from the side.</summary>
    public SideMenuView? sideMenuView;

    /// <summary>Holds the counters of the currencies.</summary>
    public SceneObject? currencyDisplay;

    HUDController mainMenuController = null!;

    public void ToggleSideMenu() => mainMenuController.ToggleSideMenu();

    public void ShowPersonalParts(bool shown) =>
        new[] { playerName, soundSettingBtn, inventoryBtn }.Living().ForEach(part => part.SetActive(shown));

    public override void Hide(bool IsPlayTween, bool setActive, bool disableCanvas) => base.Hide(IsPlayTween, false, true);

    protected override void OnCreate()
    {
        mainMenuController = new(this);
        this.WhenPlayerIsKnown(mainMenuController.Initialize);
        TutorialEvents.onMasterHudInitialize.Raise();
    }
}

public sealed class HUDController(HubHUD view) : BaseController<HubHUD>(view)
{
    public void Initialize()
    {
        View.sideMenuBtn.OrNone()?.OnClick.Add(ToggleSideMenu);
        View.nameTextField.OrNone()?.Text = PlayerState.Instance.ShownName();
    }

    public void ToggleSideMenu()
    {
        if (View.sideMenuView.OrNone() is not { } menu)
            return;
        if (menu.IsOpen)
        {
            menu.Hide(false, true, false);
            View.sideMenuBtn.OrNone()?.Select();
        }
        else
        {
            menu.Show(true);
            menu.Below<Button>().OrNone()?.Select();
        }
    }
}
