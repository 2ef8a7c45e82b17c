/// <summary>The upgrades that a level withholds. What was banned twice must be allowed twice.</summary>
public sealed class BannedLists : Component
{
    /// <summary>Single upgrades that are withheld.</summary>
    [GameSave] public List<BiomassUpgrade> upgrades = [];

    /// <summary>Trees of upgrades that are withheld whole.</summary>
    [GameSave] public List<BiomassUpgradeTree> upgradeTrees = [];

    /// <summary>None outside a battle.</summary>
    public static BannedLists? Instance { get; private set; }

    protected override void OnCreate() => Instance = this;

    public bool IsInUpgradeBanList(BiomassUpgrade upgrade) => upgrades.Contains(upgrade);
    public bool IsInTreeBanList(BiomassUpgradeTree tree) => upgradeTrees.Contains(tree);

    public void BanUpgrade(BiomassUpgrade upgrade) => Change(() => upgrades.Add(upgrade));
    public void UnbanUpgrade(BiomassUpgrade upgrade) => Change(() => upgrades.Remove(upgrade));
    public void BanUpgradeTree(BiomassUpgradeTree tree) => Change(() => upgradeTrees.Add(tree));
    public void UnbanUpgradeTree(BiomassUpgradeTree tree) => Change(() => upgradeTrees.Remove(tree));

    static void Change(Action change)
    {
        change();
        UnitCardTemplate.Instance.OrNone()?.RefreshUI();
    }
}
