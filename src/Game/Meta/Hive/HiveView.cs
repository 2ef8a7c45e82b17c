using Brisko.Widget;

/// <summary>The hive: laid over the hub's room, in which the player picks a creature to grow or to dress.</summary>
public sealed class HiveView : TabbedScreen
{
    /// <summary>The page of the units' tab.</summary>
    public HiveUnitsView UnitsView = null!;

    /// <summary>The page of the abilities' tab.</summary>
    public HiveAbilities hiveAbilities = null!;

    /// <summary>The page of the skins' tab.</summary>
    public Widget SkinsView = null!;

    /// <summary>The abilities' tab.</summary>
    public SceneObject AbilityButton = null!;

    /// <summary>Says that a saved battle gains nothing from what is bought now.</summary>
    public Button OngoingGameWarningPrompt = null!;

    static StoreController? Room => StoreController.Instance;

    public void ShowUnits(Toggle tab) => Tabs.Show(tab, UnitsView);
    public void ShowAbilities(Toggle tab) => ShowModelBeside(tab, hiveAbilities);
    public void ShowSkins(Toggle tab) => ShowModelBeside(tab, SkinsView);

    public override void Init()
    {
        Scenes.Object("TabUnits").OrNone()?.Children.ToList().ForEach(model => model.SetActive(false));
        Room.OrNone()?.RevealAllEntities(true);
        FindInteractableObjects.Instance.OrNone()?.AllowInteractions(true);
    }

    public override void UpdateWidget()
    {
        var (isOpening, player) = (!Tabs.prev.Alive(), PlayerState.Instance);
        base.UpdateWidget();
        if (!isOpening || player.UserSavedLevel.SaveFileName == "" || !player.isHiveTutorialComplete)
            return;
        OngoingGameWarningPrompt.Object.SetActive(true);
        Room.OrNone()?.RevealAllEntities(false);
    }

    /// <summary>Takes the warning away, at a click on it.</summary>
    public void DismissWarning()
    {
        OngoingGameWarningPrompt.Object.SetActive(false);
        UnitsView.Show(false);
    }

    public override void HideWidget() => ReturnToHub();

    void ShowModelBeside(Toggle tab, Widget page)
    {
        Tabs.Show(tab, page);
        if (tab.IsOn)
            Room.OrNone()?.RefreshSelection();
    }
}

/// <summary>The hive's first page: the room with all its creatures, and the name of the one that is chosen.</summary>
public sealed class HiveUnitsView : Widget
{
    /// <summary>Shows the name of the chosen creature.</summary>
    public Label chosenName = null!;

    readonly Listening listening = new();

    /// <summary>
    /// Chooses the next creature or the one before, for the arrows beside the name: who plays without a mouse chooses by them.
    /// </summary>
    public void Choose(int step) => StoreController.Instance.OrNone()?.SelectNext(step);

    public override void Show(bool IsPlayTween)
    {
        base.Show(IsPlayTween);
        StoreController.Instance.OrNone()?.ShowCreatures();
        StoreController.Instance.OrNone()?.SelectInRoom();
    }

    protected override void OnEnable() =>
        listening.Add(GlobalEventsManager.Instance.onEntitySelected, creature => chosenName.Text = creature.DisplayName);

    protected override void OnDisable() => listening.End();
}
