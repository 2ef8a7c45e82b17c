using Brisko.Widget;

/// <summary>The hunting grounds: how far the hunt has come, its claim, and the way to further hunters.</summary>
public sealed class ScavengingPartyView : HubScreen
{
    /// <summary>Fills as the hunt goes on.</summary>
    public Picture huntingBarFill = null!;

    /// <summary>The hunt's share as a bare fraction, the time that is left, and what has been gathered.</summary>
    public Label percentageText = null!, timerText = null!, mutagenGathered = null!;

    /// <summary>Takes what has been gathered, and begins the next hunt.</summary>
    public Button claimBtn = null!;

    /// <summary>Stands in for the claim and for <see cref="StartMuatgenGen"/> in the lesson, until the player has pressed it.</summary>
    public Button StartHuntButton = null!;

    /// <summary>Holds the bar and its numbers.</summary>
    public SceneObject StartMuatgenGen = null!;

    /// <summary>Seen until the hunt is known.</summary>
    public SceneObject? waitingIndicator;

    readonly Listening listening = new();
    bool isPanelLoaded;

    public ScavengingPartyController scavengingPartyController => field ??= new(this);

    /// <summary>A hunter may be offered: not while another offer is on its way or open.</summary>
    public bool allow { get; set; } = true;

    public override void Init() => FindInteractableObjects.Instance.OrNone()?.AllowInteractions(true);

    /// <summary>Takes up the hunt when the screen opens. Below a popup it has stayed as it was.</summary>
    public override void UpdateWidget()
    {
        if (isPanelLoaded)
            return;
        isPanelLoaded = true;
        scavengingPartyController.UpdateGatheredMutagen();
        MainUIHandler.Instance.OrNone()?.EnableHUDView(false);
    }

    public override void Hide(bool IsPlayTween, bool setActive, bool disableCanvas)
    {
        StopRoutines();
        base.Hide(IsPlayTween, setActive, disableCanvas);
        isPanelLoaded = false;
        MainUIHandler.Instance.OrNone()?.EnableHUDView(true);
    }

    public override void HideWidget() => ReturnToHub();

    protected override void OnCreate() => claimBtn.OnClick.Add(scavengingPartyController.ClaimGatheredMutagen);

    protected override void OnEnable()
    {
        var news = GlobalEventsManager.Instance;
        listening.Add(news.onSelect, OnSelect);
    }

    protected override void OnDisable() => listening.End();

    void OnSelect(SceneObject? selected)
    {
        if (!allow || selected.OrNone()?.Get<UnitSlot>().OrNone() is not { isUnlocked: false } slot)
            return;
        allow = false;
        // Else the next tap on it would only let it go, and offer nothing.
        FindInteractableObjects.Instance.Deselect(selected);
        Popups.Open<HuntingGroundsConfirmationView>(WidgetName.HNTINGGROUNDS_CONFIRMATION, offer => offer.UpdateView(slot, this));
    }
}
