using Game.Abilities;

/// <summary>Something that biomass buys for one unit.</summary>
public sealed class BiomassUpgrade : Component, IChecked
{
    /// <summary>Its name and what it does, as terms.</summary>
    [Term] public string upgradeName = "", description = "";

    /// <summary>Its icon: at rest, pressed, and under the pointer.</summary>
    public Sprite? upgradeSprite, onClickSprite, onHoverSprite;

    /// <summary>A line for the mood; no screen shows it.</summary>
    [Term] public string flavour = "";

    /// <summary>The biomass that the upgrade costs.</summary>
    public int biomassCost;

    /// <summary>What the unit gains.</summary>
    public List<Ability> unlockAbilities = [];

    public string UpgradeName => LocaliseUtil.TextOrTerm(upgradeName);
    public bool IsBanned => BannedLists.Instance.OrNone()?.IsInUpgradeBanList(this) == true;

    /// <summary>What it does. The text may name numbers of the first ability that it brings.</summary>
    public string Description
    {
        get
        {
            var text = LocaliseUtil.TextOrTerm(description);
            return unlockAbilities.Living() is [var ability, ..] ? ability.Filled(text) : text;
        }
    }

    public void Check(Mistakes mistakes)
    {
        if (biomassCost == 1)
            mistakes.Add(nameof(biomassCost), "the card hides an upgrade that costs less than 2");
    }

    public string OnDescribe() => string.Join('\n', unlockAbilities.Living().Select(ability => ability.Description));

    public void Ban() => BannedLists.Instance.OrNone()?.BanUpgrade(this);
    public void Unban() => BannedLists.Instance.OrNone()?.UnbanUpgrade(this);

    public void StartShimmer()
    {
        UIEffects.Instance.OrNone()?.StartShimmer(Object);
        UnitCardTemplate.Instance.OrNone()?.RefreshUI();
    }

    public void StopShimmer()
    {
        UIEffects.Instance.OrNone()?.StopShimmer(Object);
        UnitCardTemplate.Instance.OrNone()?.RefreshUI();
    }
}

/// <summary>Upgrades in columns. A unit's card shows the first three of the first row.</summary>
public sealed class BiomassUpgradeTree : Component
{
    /// <summary>The columns.</summary>
    public readonly UpgradeGrid grid = new();

    public int SizeX => grid.SizeX;
    public int SizeY => grid.SizeY;
    public bool IsBanned => BannedLists.Instance.OrNone()?.IsInTreeBanList(this) == true;

    public void SetSize(int x, int y) => grid.SetSize(x, y);
    public BiomassUpgrade? GetUpgrade(int x, int y) => grid.Get(x, y);
    public void SetUpgrade(int x, int y, BiomassUpgrade? upgrade) => grid.Set(x, y, upgrade);

    public void Ban() => BannedLists.Instance.OrNone()?.BanUpgradeTree(this);
    public void Unban() => BannedLists.Instance.OrNone()?.UnbanUpgradeTree(this);
}

public sealed class UpgradeGrid : GenericGrid<BiomassUpgrade, UpgradeColumn>;
public sealed class UpgradeColumn : GenericGridColumn<BiomassUpgrade>;
