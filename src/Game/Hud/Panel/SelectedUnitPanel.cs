using Game.Abilities;

namespace UI.Battle;

/// <summary>The wave mode's view of the selected unit: its face and name, its abilities, and a sheet of its numbers.</summary>
public sealed class SelectedUnitPanel : HudPiece
{
    // A locked door asks by itself.
    const string unlockDoor = "abl_active_unlockDoor";

    /// <summary>Shows the unit's portrait.</summary>
    public Picture portraitUI = null!;

    /// <summary>Shows the unit's name.</summary>
    public Label unitName = null!;

    /// <summary>The buttons of the active abilities stand below it.</summary>
    public SceneObject activeAbilityLayoutParent = null!;

    /// <summary>The sheet of the unit's numbers.</summary>
    public SelectedUnitStatsPanel statsPanel = null!;

    /// <summary>Fixed buttons for named abilities, which get no others.</summary>
    public List<BuiltInAbilityButton> builtInAbilityButtons = [];

    /// <summary>The template of an active ability's button.</summary>
    public ActiveAbilityButton activeAbilityButtonPrefab = null!;

    /// <summary>The template of a passive ability's button.</summary>
    public PassiveAbilityButton passiveAbilityButtonPrefab = null!;

    readonly List<ActiveAbilityButton> activeButtons = [];
    readonly List<PassiveAbilityButton> passiveButtons = [];
    Entity? displayedEntity;

    protected override void OnFirstStep()
    {
        On.Add(GlobalEventsManager.Instance.onEntitySelected, OnEntitySelected);
        On.Add(GlobalEventsManager.Instance.onEntityDeselected, _ => Hide());
        On.Add(BattlePulse.Instance.OnChange, Refresh);
        Hide();
    }

    void Hide()
    {
        Object.SetActive(false);
        statsPanel.Object.SetActive(false);
    }

    public void ToggleStats() => statsPanel.Object.SetActive(!statsPanel.Object.ActiveSelf);

    /// <summary>These buttons are pointed at, also by a controller: the key that leads to the abilities brings its pointer there.</summary>
    protected override void OnStep()
    {
        if (!PlayerBindings.IsController || !HUD.HearsPress(PlayerBindings.Instance.playerActions.skillBarToggle))
            return;
        var buttons = AllBelow<ActiveAbilityButton>();
        if ((buttons.Find(static button => button.mainButton.Interactable).OrNone() ?? buttons.FirstOrDefault()).OrNone() is { } first)
            TarnwickCursor.Instance.OrNone()?.RestrictedCursorPos = first.mainButton.Rect.Pixel;
    }

    protected override void OnLateStep()
    {
        var number = Array.FindIndex(PlayerBindings.Instance.playerActions.useAbilities, HUD.HearsRelease);
        if (number < 0 || Input.LastDevice != Device.Keyboard)
            return;
        AllBelow<ActiveAbilityButton>().ElementAtOrDefault((number + 9) % 10).OrNone()?.ClickAbility();
    }

    void OnEntitySelected(Entity entity)
    {
        if (!entity.Alive() || !entity.IsAlive)
        {
            Hide();
            return;
        }
        Object.SetActive(true);
        displayedEntity = entity;
        portraitUI.Sprite = entity.uiInfo.OrNone()?.ProfilePicture;
        portraitUI.enabled = portraitUI.Sprite is not null;
        unitName.Text = entity.DisplayName;
        Refresh();
    }

    /// <summary>The buttons are kept for the next unit: making them anew would take longer than a selection may.</summary>
    void Refresh()
    {
        if (!Object.ActiveSelf || displayedEntity.OrNone() is not { } unit)
            return;
        var abilities = unit.abilities.OrNone()?.Instances ?? [];
        // The humans' abilities are theirs to use.
        var isOwn = unit.commands.OrNone() is not { isControllable: false };
        var isBusy = TurnManager.IsSomeoneDoingSomething;
        statsPanel.UpdateUI(unit);
        foreach (var button in builtInAbilityButtons)
            button.UpdateUI(isOwn ? unit : null, isBusy);
        Fill(activeButtons, activeAbilityButtonPrefab, activeAbilityLayoutParent,
            (button, ability) => button.UpdateUI(ability, isBusy),
            abilities.Where(ability => isOwn && NeedsButton(unit, ability)).OrderBy(static ability => ability.sortOrder));
        Fill(passiveButtons, passiveAbilityButtonPrefab, statsPanel.passiveAbilityLayoutParent,
            static (button, ability) => button.UpdateUI(ability),
            abilities.Where(static ability => ability.ShouldDisplayInPassives));
        // From left to right, and there are ten keys.
        foreach (var (i, button) in AllBelow<ActiveAbilityButton>().Index())
            button.keyText.Show(AbilityTexts.KeyOf((i + 1) % 10));
    }

    bool NeedsButton(Entity unit, Ability ability) => AbilityUse.IsOffered(unit, ability)
        && ability.Prefab.OrNone()?.Name is var name && name != unlockDoor
        && !builtInAbilityButtons.Exists(button => button.abilityName.Contains(name!));

    static void Fill<T>(List<T> buttons, T template, SceneObject parent, Action<T, Ability> show, IEnumerable<Ability> abilities)
        where T : Component
    {
        var used = 0;
        foreach (var ability in abilities)
        {
            if (used == buttons.Count)
                buttons.Add(template.Object.Copy(parent).Get<T>()!);
            buttons[used].Object.SetActive(true);
            show(buttons[used++], ability);
        }
        for (; used < buttons.Count; used++)
            buttons[used].Object.SetActive(false);
    }
}

/// <summary>What a unit has at most, how it fights, and its passive abilities.</summary>
public sealed class SelectedUnitStatsPanel : Component
{
    /// <summary>Show the unit's name and its numbers.</summary>
    public Label? unitNameText, apText, aaText, hpText, damageText, criticalChanceText, dodgeChanceText;

    /// <summary>The passive abilities stand below it.</summary>
    public SceneObject passiveAbilityLayoutParent = null!;

    public void UpdateUI(Entity entity)
    {
        unitNameText.Show(entity.DisplayName);
        apText.Show(entity.ap.max.Value);
        aaText.Show(entity.attackActions.max.Value);
        hpText.Show(entity.health.max.Value);
        damageText.Show(entity.MainAttack.OrNone()?.damage ?? 0);
        criticalChanceText.Show(entity.MainAttack.OrNone()?.Crit ?? 0);
        dodgeChanceText.Show(entity.dodge);
    }
}
