using Game.Abilities;

/// <summary>Something that biomass buys for one unit.</summary>
public sealed class BiomassUpgrade : Component
{
    public string upgradeName = "";
    public Sprite? upgradeSprite;
    public Sprite? onClickSprite;
    public Sprite? onHoverSprite;
    public string description = "";
    public string flavour = "";
    public int biomassCost;
    public List<Ability> unlockAbilities = [];
}

/// <summary>Upgrades in columns, as a unit's card shows them.</summary>
public sealed class BiomassUpgradeTree : Component
{
    public readonly UpgradeGrid grid = new();
}

public sealed class UpgradeGrid : GenericGrid<BiomassUpgrade, UpgradeColumn>
{
}

public sealed class UpgradeColumn : GenericGridColumn<BiomassUpgrade>
{
}
