using Game;

/// <summary>The card of the selected unit, and with it the bar of its abilities and the row of its upgrades.</summary>
public sealed class UnitCardTemplate : HudPiece
{
    const int upgradeColumns = 3;

    /// <summary>One upgrade's button.</summary>
    public BiomassUpgradeButton upgradeButtonPrefab = null!;

    /// <summary>Shows the unit's portrait.</summary>
    public Picture displaySprite = null!;

    /// <summary>Show the unit's name, and its chances of a critical hit and of a dodge.</summary>
    public Label nameText = null!, Crit = null!, Dodge = null!;

    /// <summary>The buttons of the unit's upgrades stand below this object.</summary>
    public SceneObject upgradeButtonsUIParent = null!;

    /// <summary>Seen while the unit has upgrades.</summary>
    public SceneObject upgradesUI = null!;

    /// <summary>Comes and goes with the card.</summary>
    public AbilityBar abilityBar = null!;

    /// <summary>What the card may have opened: closed when it hides.</summary>
    public SceneObject? activeAbilityInfoContainer, passiveAbilityInfoContainer, passiveIcons;

    /// <summary>What opens the texts and icons of the abilities: shown again when the card hides.</summary>
    public SceneObject? activeAbilityBtn, passiveAbilityBtn;

    readonly UpgradeButtonTree upgradeButtons = new();

    /// <summary>None in a battle without one.</summary>
    public static UnitCardTemplate? Instance { get; private set; }

    public Entity? currentSelection { get; private set; }

    /// <summary>As it was when something last began or ended.</summary>
    public bool isSomeoneDoingSomething { get; private set; }

    public List<BiomassUpgradeButton> UpgradeButtons => upgradeButtons.All();

    /// <summary>The unit has an upgrade that isn't banned.</summary>
    public bool IsUpgradeTreeAllowed => currentSelection.OrNone()?.upgrades.OrNone()?.upgradeTrees.Exists(static tree =>
        tree.Alive() && !tree.IsBanned && tree.grid.All().Exists(static upgrade => !upgrade.IsBanned)) == true;

    public bool DisplayUpgradeTree => isSomeoneDoingSomething
        && currentSelection.OrNone() is { IsAlive: true, movement.IsImmobilized: false } && IsUpgradeTreeAllowed;

    protected override void OnCreate() => Instance = this;

    protected override void OnFirstStep()
    {
        upgradeButtons.SetSize(upgradeColumns, 1);
        for (var x = 0; x < upgradeColumns; x++)
        {
            var button = upgradeButtonPrefab.Object.Copy(upgradeButtonsUIParent).Get<BiomassUpgradeButton>()!;
            (button.upgradeTree, button.upgradePosition) = (upgradeButtons, new(x, 0));
            upgradeButtons.Set(x, 0, button);
        }
        Hide();
        On.Add(BattlePulse.Instance.OnChange, OnBattleChange);
        On.Add(Bus.onEntityDeath, OnGone);
        On.Add(Bus.onEntityExiled, OnGone);
    }

    void OnBattleChange()
    {
        isSomeoneDoingSomething = TurnManager.IsSomeoneDoingSomething;
        RefreshUI();
    }

    void OnGone(Entity entity)
    {
        if (entity == currentSelection)
            Hide();
    }

    public void RefreshUI()
    {
        if (FindInteractableObjects.SelectedUnit.OrNone()?.uiInfo.OrNone() is { isSelected: true } info)
            info.DisplayUI();
    }

    public void ShowUI(Entity entity)
    {
        Show(entity);
        upgradesUI.SetActive(DisplayUpgradeTree);
    }

    /// <summary>Shows the card with its upgrades in one go, so that a button that is being held stays where it is.</summary>
    public void ShowWithTree(Entity entity)
    {
        Show(entity);
        ShowTree(entity, entity.upgrades.OrNone()?.FinalUpgradeTree);
    }

    void Show(Entity entity)
    {
        currentSelection = entity;
        Object.SetActive(true);
        abilityBar.ShowEntityBar(entity);
        displaySprite.Sprite = entity.uiInfo.OrNone()?.ProfilePicture;
        displaySprite.enabled = displaySprite.Sprite is not null;
        nameText.Text = entity.DisplayName;
        Dodge.Show(entity.dodge);
        // Who has no attack would else have a percentage without a number.
        Crit.Show(entity.Get<AttackConfig>().OrNone()?.Crit ?? 0);
    }

    public void ShowTree(Entity entity, UpgradeGrid? tree)
    {
        upgradesUI.SetActive(IsUpgradeTreeAllowed);
        if (!upgradesUI.ActiveSelf)
            return;
        var buttons = UpgradeButtons;
        foreach (var button in buttons)
        {
            var upgrade = tree?.Get(button.upgradePosition.x, 0);
            button.Offer(entity, upgrade.Alive() && !upgrade.IsBanned ? upgrade : null);
        }
        buttons.ForEach(static button => button.UpdateSprite());
        UpdateNavigation(buttons.FindAll(static button => button.IsActiveAndEnabled));
    }

    public void HideTree() => upgradesUI.SetActive(false);

    void UpdateNavigation(List<BiomassUpgradeButton> upgrades)
    {
        var abilities = abilityBar.Buttons.FindAll(static button => button.IsActiveAndEnabled);
        for (var i = 0; i < upgrades.Count; i++)
        {
            var button = upgrades[i].Button;
            button.Down = abilities.GetSafe(NavigateDownIndex(i, upgrades.Count, abilities.Count)).OrNone()?.Button;
            button.Left = upgrades[(i + upgrades.Count - 1) % upgrades.Count].Button;
            button.Right = upgrades[(i + 1) % upgrades.Count].Button;
        }
        foreach (var ability in abilities)
            ability.Button.Up = upgrades.GetSafe(0).OrNone()?.Button;
    }

    /// <summary>The ability that lies as far along its bar as an upgrade does along its row; -1 if there is none.</summary>
    public static int NavigateDownIndex(int index, int upgrades, int abilities) =>
        Math.Min((int)MathF.Ceiling((float)index * abilities / upgrades), abilities - 1);

    public void Hide()
    {
        currentSelection = null;
        Object.SetActive(false);
        activeAbilityInfoContainer.OrNone()?.SetActive(false);
        passiveAbilityInfoContainer.OrNone()?.SetActive(false);
        passiveIcons.OrNone()?.SetActive(false);
        activeAbilityBtn.OrNone()?.SetActive(true);
        passiveAbilityBtn.OrNone()?.SetActive(true);
        abilityBar.HideBar();
        HideTree();
    }
}
