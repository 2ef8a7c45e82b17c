using ZORV_HORDE.Data;
using static LocaliseUtil;
using Upgrade = ZORV_HORDE.Data.MutagenUpgrade;

/// <summary>Shows what an ability does now and at its next level, and sells that level.</summary>
public sealed class AbilityDescriptionView : Icon
{
    /// <summary>Seen while there is no ability to tell of.</summary>
    public SceneObject defaultText = null!;

    /// <summary>What makes up the column of the present level, and that of the next.</summary>
    public List<SceneObject> currentLevelStatUI = [], nextLevelStatUI = [];

    /// <summary>Show what the ability is called, and what it does.</summary>
    public Label abilityName = null!, abilityDescription = null!;

    /// <summary>Show the head and the numbers of the present level's column.</summary>
    public Label currentLevelText = null!, upgradeDescriptionText_CurrentLevel = null!;

    /// <summary>Show the head and the numbers of the next level's column.</summary>
    public Label nextLevelText = null!, upgradeDescriptionText_NextLevel = null!;

    /// <summary>Show the price or what stands in the way, and the words on the button.</summary>
    public Label unlockRequirementsText = null!, upgradeButtonText = null!;

    /// <summary>Buys the ability's next level.</summary>
    public Button upgradeButton = null!;

    /// <summary>A level has been bought.</summary>
    public readonly EventList OnAbilityUpdatedEvent = new();

    (Upgrade Upgrade, MutagenMenuAbilities Menu, AbilityItem Tile)? shown;

    /// <param name="bought">None before its first level.</param>
    public void UpdateData(UserMutagenUpgrade? bought, Upgrade upgrade, MutagenMenuAbilities menu, AbilityItem tile)
    {
        if (!PlayerState.Instance.playerUnitLevels.unitLevels.TryGetValue(upgrade.unit, out var unitLevel))
        {
            Log.Error("Unit not unlocked before ability");
            return;
        }
        shown = (upgrade, menu, tile);
        var levels = Math.Min(bought?.CurrentLevel ?? 0, upgrade.effects.Count);
        var next = upgrade.effects.ElementAtOrDefault(levels);
        ShowDefaultText(false);
        abilityName.Text = upgrade.upgradeName;
        // Before the first level and after the last there is nothing to compare.
        var (first, compares) = (Math.Max(levels - 1, 0), levels > 0 && next is not null);
        abilityDescription.Text = MutagenUpgradeDB.AbilityOf(upgrade.effects[first]).OrNone()?.HiveDescription ?? "";
        ShowLevel(currentLevelText, upgradeDescriptionText_CurrentLevel, upgrade, first);
        nextLevelStatUI.ForEach(part => part.SetActive(compares));
        if (compares)
            ShowLevel(nextLevelText, upgradeDescriptionText_NextLevel, upgrade, levels);
        (unlockRequirementsText.Text, upgradeButtonText.Text, upgradeButton.Interactable) = Terms(next, unitLevel, levels);
    }

    public void ShowDefaultText(bool show)
    {
        defaultText.SetActive(show);
        List<SceneObject> details =
            [abilityName.Object, abilityDescription.Object, unlockRequirementsText.Object, .. currentLevelStatUI, .. nextLevelStatUI];
        details.ForEach(part => part.SetActive(!show));
        upgradeButton.Interactable = !show;
    }

    public void UpgradeAbility()
    {
        if (shown is not var (upgrade, menu, tile))
            return;
        var overlay = Overlay.Show();
        PlayerState.Instance.UpdateUserMutagenUpgrade(upgrade, () => overlay.Close(() =>
        {
            OpenAgain();
            OnAbilityUpdatedEvent.Raise();
        }), () =>
        {
            Log.Error("Failed to upgrade player ability");
            overlay.Close(OpenAgain);
        });

        // The hive has turned to the unit's levels when the overlay went.
        void OpenAgain()
        {
            menu.UpgradeItem();
            tile.OnClick();
        }
    }

    protected override void OnCreate() => upgradeButton.OnClick.Add(UpgradeAbility);

    /// <summary>Where the ability can't be loaded, the table's own words stand in.</summary>
    static void ShowLevel(Label head, Label numbers, Upgrade upgrade, int index)
    {
        var level = upgrade.effects[index];
        head.Text = Format("hive/level", index + 1);
        numbers.Text = MutagenUpgradeDB.AbilityOf(level).OrNone()?.ChangedStatDescription ?? level.description;
    }

    static (string Cost, string Button, bool IsOnSale) Terms(MutagenEffect? next, int unitLevel, int levelsBought)
    {
        if (next is null)
            return (GetTerm("hive/maxed"), GetTerm("hive/ability/last"), false);
        var cost = Format("hive/ability/cost", next.cost);
        if (!PlayerState.Instance.UserWallet.MutagenAvailable(next.cost))
            return (cost, GetTerm("hive/ability/too_dear"), false);
        if (unitLevel < next.availableAt)
            return (GetTerm("hive/too_early"), Format("hive/ability/upgrade_at", next.availableAt), false);
        return (cost, GetTerm(levelsBought > 0 ? "hive/upgrade" : "hive/unlock"), true);
    }
}
