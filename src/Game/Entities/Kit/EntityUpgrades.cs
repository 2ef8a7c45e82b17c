/// <summary>The upgrades that biomass buys for one unit in this battle.</summary>
public sealed class EntityUpgrades : GameBehaviour
{
    /// <summary>Shown as one tree, from the first down.</summary>
    public List<BiomassUpgradeTree> upgradeTrees = [];

    /// <summary>The upgrades that the unit has, in the order in which they were bought.</summary>
    [GameSave] public List<BiomassUpgrade> unlockedUpgrades = [];

    public UpgradeGrid FinalUpgradeTree { get; } = new();
    public int BiomassSpentOnTree => unlockedUpgrades.Living().Sum(upgrade => upgrade.biomassCost);

    protected override void OnCreate()
    {
        base.OnCreate();
        UpdateUpgradeTree();
    }

    public void AddUpgradeTree(BiomassUpgradeTree _tree)
    {
        upgradeTrees.Add(_tree);
        UpdateUpgradeTree();
    }

    /// <summary>Puts a tree above the others.</summary>
    public void AddUpgradeTreeToBase(BiomassUpgradeTree _tree)
    {
        upgradeTrees.Insert(0, _tree);
        UpdateUpgradeTree();
    }

    public void UpdateUpgradeTree()
    {
        upgradeTrees.RemoveAll(tree => !tree.Alive());
        if (upgradeTrees.Count == 0)
            return;
        FinalUpgradeTree.SetAll(null);
        FinalUpgradeTree.SetSize(upgradeTrees[0].grid.SizeX, upgradeTrees.Sum(tree => tree.grid.SizeY));
        var top = 0;
        foreach (var tree in upgradeTrees)
        {
            for (var x = 0; x < tree.grid.SizeX; x++)
                for (var y = 0; y < tree.grid.SizeY; y++)
                    FinalUpgradeTree.Set(x, top + y, tree.grid.Get(x, y));
            top += tree.grid.SizeY;
        }
    }

    /// <summary>Gives the unit what the upgrade unlocks, once. Whoever calls has been paid.</summary>
    public void AddUpgrade(BiomassUpgrade _upgrade)
    {
        if (ContainsUpgrade(_upgrade))
            return;
        unlockedUpgrades.Add(_upgrade);
        ApplyUpgrade(_upgrade);
    }

    public void ApplyUpgrade(BiomassUpgrade _upgrade)
    {
        if (Get<EntityAbilities>().OrNone() is { } abilities)
            _upgrade.unlockAbilities.ForEach(abilities.AddAbility);
    }

    public bool ContainsUpgrade(BiomassUpgrade _upgrade) => unlockedUpgrades.Contains(_upgrade);
}
