using Game.Abilities;

/// <summary>A button for each ability that the selected unit can be told to use.</summary>
public sealed class AbilityBar : HudPiece
{
    // One for each number key.
    const int mostButtons = 10;

    static AbilityBar? instance;

    /// <summary>One button's template.</summary>
    public EntityAbilityButton entityButtonPrefab = null!;

    /// <summary>The second holds the buttons of the group "Transform", the first all others.</summary>
    public Layout layoutGroup = null!, upgradeslayoutGroup = null!;

    /// <summary>Fills while a button here, or an upgrade's, is held.</summary>
    public Slider turnSlider = null!;

    /// <summary>None in a battle without one.</summary>
    public static AbilityBar? Instance => instance;

    /// <summary>All that were ever made; those beyond the unit's abilities are inactive.</summary>
    public List<EntityAbilityButton> Buttons { get; } = [];

    /// <summary>A controller steps through the buttons.</summary>
    public bool AbilityBarActive { get; private set; }
    public int DPadSelection { get; private set; }

    protected override void OnCreate()
    {
        TheOne.FirstWinsOthersRest(ref instance, this);
        turnSlider.Object.SetActive(false);
        On.TurnEnd(_ => ControllerUseAbilityBar(false));
        On.Pause(() => ControllerUseAbilityBar(false));
        On.DeviceChange(_ => ControllerUseAbilityBar(false));
        On.Add(BattlePulse.Instance.OnChange, UpdateButtons);
    }

    protected override void OnStep()
    {
        var actions = PlayerBindings.Instance.playerActions;
        if (HUD.HearsPress(actions.skillBarToggle) || AbilityBarActive && HUD.HearsRelease(actions.cancel))
            ControllerUseAbilityBar(!AbilityBarActive);
    }

    public void ShowEntityBar(Entity? entity)
    {
        var isVisible = entity.OrNone() is { IsAlive: true } unit && unit.uiInfo.OrNone() is { isSelected: true }
            && unit.commands.OrNone() is not { isControllable: false };
        Object.SetActive(isVisible);
        UpdateEntityBar(entity);
        GlobalEventsManager.Instance.onAbilityBarShow.Raise(isVisible, entity!);
    }

    public void HideBar()
    {
        Object.SetActive(false);
        ControllerUseAbilityBar(false);
    }

    public void UpdateEntityBar(Entity? entity)
    {
        if (entity.OrNone()?.abilities.OrNone() is not { } held
            || FindInteractableObjects.Instance.OrNone()?.Selectable != entity!.Object && !entity.hidingSpot.Alive())
            return;
        var shown = held.Instances.Where(ability => AbilityUse.IsOffered(entity, ability))
            .OrderBy(static ability => ability.sortOrder).Take(mostButtons).ToList();
        while (Buttons.Count < shown.Count)
            Buttons.Add(entityButtonPrefab.Object.Copy(layoutGroup.Object).Get<EntityAbilityButton>()!);
        for (var i = 0; i < Buttons.Count; i++)
        {
            Buttons[i].Object.SetActive(i < shown.Count);
            if (i < shown.Count)
                Assign(i, entity, shown);
        }
        UpdateButtons();
    }

    void Assign(int i, Entity entity, List<Ability> shown)
    {
        var (button, ability) = (Buttons[i], shown[i]);
        button.Object.SetParent((ability.abilityGroup == "Transform" ? upgradeslayoutGroup : layoutGroup).Object,
            keepWorld: false);
        button.Object.SiblingIndex = mostButtons;
        button.Button.Left = Buttons[(i + shown.Count - 1) % shown.Count].Button;
        button.Button.Right = Buttons[(i + 1) % shown.Count].Button;
        if (button.Ability == ability && button.BarIndex == i)
            return;
        ability.barIndex = i;
        button.Show(this, entity, ability);
        if (Lesson.IsToCome)
            button.Above<TutButton>(inactive: true).OrNone()?.UpdateTutKey(LessonKey(ability));
    }

    static TutButtonNames LessonKey(Ability ability) => ability.Prefab.OrNone()?.Name switch
    {
        "abl_active_swmOverwatch" => TutButtonNames.HUD_ENTITYABILITY_OVERWATCH,
        "abl_active_spawnGrunt" => TutButtonNames.HUD_ENTITYABILITY_SPAWNGRUNT,
        "Transform To Disruptor" => TutButtonNames.HUD_ENTITYABILITY_TRANSFORMTODISRUPTOR,
        _ => TutButtonNames.HUD_ENTITYABILITY,
    };

    void UpdateButtons()
    {
        if (!Object.Active)
            return;
        var isBusy = TurnManager.IsSomeoneDoingSomething;
        foreach (var button in Buttons)
            if (button.Object.ActiveSelf)
                button.UpdateButton(isBusy);
    }

    /// <summary>Does nothing unless the player has a controller in hand, or has just laid it down.</summary>
    public void ControllerUseAbilityBar(bool enabled)
    {
        if (!PlayerBindings.IsController && !AbilityBarActive
            || enabled && !(Moment.IsPlayers && !AbilityUse.IsPicking && Buttons.Exists(static button => button.IsActiveAndEnabled)))
            return;
        if (enabled)
            PassiveAbilityGrid.Instance.OrNone()?.EndPassiveNavigation();
        AbilityBarActive = enabled;
        TarnwickCursor.isVisible = !enabled && !TimeManager.Instance.paused;
        if (enabled)
            DPadSelection = Math.Max(Buttons.FindIndex(static button => button.CanUseAbility), 0);
        Interface.Select(enabled ? Buttons[DPadSelection].Object : null);
    }
}
