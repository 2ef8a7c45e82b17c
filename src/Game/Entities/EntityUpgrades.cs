/// <summary>The upgrades that biomass buys for one unit in this battle.</summary>
public sealed class EntityUpgrades : GameBehaviour
{
    /// <summary>Shown as one tree, from the first down.</summary>
    public List<BiomassUpgradeTree> upgradeTrees = [];
    public Sprite? upgradeTreeBackground;

    [GameSave] public List<BiomassUpgrade> unlockedUpgrades = [];

    public UpgradeGrid FinalUpgradeTree { get; } = new();
    public int BiomassSpentOnTree => unlockedUpgrades.Living().Sum(upgrade => upgrade.biomassCost);

    public void AddUpgradeTree(BiomassUpgradeTree _tree) => throw new NotImplementedException();

    /// <summary>Puts a tree above the others.</summary>
    public void AddUpgradeTreeToBase(BiomassUpgradeTree _tree) => throw new NotImplementedException();

    /// <summary>Gives the unit what the upgrade unlocks, once. Whoever calls has been paid.</summary>
    public void AddUpgrade(BiomassUpgrade _upgrade) => throw new NotImplementedException();
    public bool ContainsUpgrade(BiomassUpgrade _upgrade) => unlockedUpgrades.Contains(_upgrade);
}
