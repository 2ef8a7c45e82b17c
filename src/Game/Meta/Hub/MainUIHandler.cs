using Brisko.Widget;

/// <summary>Opens and closes the screens of the hub.</summary>
public sealed class MainUIHandler : Component
{
    static MainUIHandler? handler;

    /// <summary>The hub's buttons and its drifting fog: hidden while a screen shows the room.</summary>
    public SceneObject? MainMenuCanvas, FogCanvas;

    /// <summary>Takes the screens that leave the room in sight.</summary>
    public SceneObject? CameraSpaceCanvas;

    /// <summary>Locked below the level that opens their buildings.</summary>
    public Button? hiveBtn, huntingGroundsBtn;

    /// <summary>The player's name, the currencies and the side menu.</summary>
    public HubHUD? HUDView;

    bool allowShowDelayed = true, isFeedbackComing;

    /// <summary>None outside the hub.</summary>
    public static MainUIHandler? Instance => handler;

    public HubHUD? GetHUDView => HUDView;
    public Widget? GetHive => Screens.GetWidget(WidgetName.HIVE);
    public Widget? GetHuntingGround => Screens.GetWidget(WidgetName.SCAVENGINGHUNT);

    static WidgetManager Screens => WidgetManager.Instance!;

    public void ShowHUDWidget() => Screens.Push(WidgetName.HUD);
    public void ShowMailBoxWidget() => Screens.Push(WidgetName.MAILBOX);
    public void ShowFriends() => Screens.Push(WidgetName.FRIENDS);
    public void ShowLeaderBoardWidget() => Screens.Push(WidgetName.LEADERBOARD);
    public void ShowBattle() => Screens.Push(WidgetName.BATTLE);
    public void PopBattelWidget() => Screens.Pop(WidgetName.BATTLE);
    public void ShowOption() => Screens.Push(WidgetName.OPTION);
    public void ShowQuit() => Screens.Push(WidgetName.QUIT);
    public void ShowShopUIWidget() => ShowWithoutHUD(WidgetName.INSHOP);
    public void ShowChallengesWidget() => ShowWithoutHUD(WidgetName.CHALLENGES);
    public void ShowScavengingUIWidget() => ShowOverRoom(WidgetName.SCAVENGINGHUNT, _ => ShowHunters()).Forget();
    public void ShowHive() => ShowOverRoom(WidgetName.HIVE).Forget();
    public void ShowInventory() => ShowOverRoom(WidgetName.INVENTORY).Forget();
    public void ShowLoading() => Popups.Open<LoadingView>(WidgetName.LOADING, PutOverRoom, hidesBelow: true);

    public void PopShopUIWidget(WidgetName id)
    {
        Screens.Pop(id);
        ShowScreensSpaceCanvas(true);
    }

    public void ShowScreensSpaceCanvas(bool value)
    {
        MainMenuCanvas.OrNone()?.SetActive(value);
        FogCanvas.OrNone()?.SetActive(value);
        if (!value)
            return;
        // Whichever screen has closed, the room is lived in again, and only looked at.
        FindInteractableObjects.Instance.OrNone()?.AllowInteractions(false);
        FindInteractableObjects.Instance.OrNone()?.DeselecAll();
        HuntingGroundsController.Instance.OrNone()?.Revealunits(false);
        StoreController.Instance.OrNone()?.ShowCreatures();
    }

    public void EnableHUDView(bool status) => HUDView.OrNone()?.ShowPersonalParts(status);

    /// <summary>Brings back all that made way for a screen, when that closes.</summary>
    public void ShowHub()
    {
        ShowScreensSpaceCanvas(true);
        EnableHUDView(true);
    }

    /// <summary>Tells of something that the player can't close: it goes when the connection is back.</summary>
    public void ShowFeedbackWidget(string text)
    {
        if (isFeedbackComing || !WidgetManager.Instance.Alive() || Screens.GetWidget(WidgetName.FEEDBACK).Alive())
            return;
        isFeedbackComing = true;
        Popups.Open<FeedbackView>(WidgetName.FEEDBACK, popup =>
        {
            popup.ShowErrorPopup(text);
            // The connection came back while the popup was made.
            if (!isFeedbackComing)
                popup.HideWidget();
            isFeedbackComing = false;
        });
    }

    public void PopFeedBackWidget()
    {
        isFeedbackComing = false;
        WidgetManager.Instance.OrNone()?.Pop(WidgetName.FEEDBACK);
    }

    protected override void OnCreate() => TheOne.FirstWinsOthersRest(ref handler, this);

    protected override void OnEnable()
    {
        Screens.OnPop.Add(PopShopUIWidget);
        NetworkManager.OnConnectionInterrupted.Add(ShowFeedbackWidget);
        NetworkManager.OnConnectionRestored.Add(PopFeedBackWidget);
        this.WhenPlayerIsKnown(LockBuildings);
    }

    protected override void OnDisable()
    {
        WidgetManager.Instance.OrNone()?.OnPop.Remove(PopShopUIWidget);
        NetworkManager.OnConnectionInterrupted.Remove(ShowFeedbackWidget);
        NetworkManager.OnConnectionRestored.Remove(PopFeedBackWidget);
    }

    void LockBuildings()
    {
        var (level, rules) = (PlayerState.Instance.userXP.PlayerAccountLevel, PlayerState.Instance.MetaData?.GameplayData);
        hiveBtn.OrNone()?.Interactable = level >= rules?.unlockHiveAt;
        huntingGroundsBtn.OrNone()?.Interactable = level >= rules?.unlockHuntingGroundsAt;
    }

    void ShowWithoutHUD(WidgetName id)
    {
        Screens.Push(id);
        EnableHUDView(false);
    }

    static void ShowHunters()
    {
        StoreController.Instance.OrNone()?.RevealAllEntities(false);
        StoreController.Instance.OrNone()?.RevealEntitiesToShow(false);
        HuntingGroundsController.Instance.OrNone()?.Revealunits(true);
    }

    void PutOverRoom(Widget screen)
    {
        if (CameraSpaceCanvas.Alive())
            screen.Object.SetParent(CameraSpaceCanvas, keepWorld: false);
    }

    /// <param name="prepare">Sets the screen and the room up, once the screen is there.</param>
    async Task ShowOverRoom(WidgetName id, Action<Widget>? prepare = null)
    {
        if (!allowShowDelayed)
            return;
        allowShowDelayed = false;
        try
        {
            var screen = await Screens.PushAsync(id);
            PutOverRoom(screen);
            prepare?.Invoke(screen);
            ShowScreensSpaceCanvas(false);
            EnableHUDView(false);
        }
        finally
        {
            allowShowDelayed = true;
        }
    }
}
