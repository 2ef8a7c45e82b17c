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

    public bool IsInUpgradeBanList(BiomassUpgrade _upgrade) => upgrades.Contains(_upgrade);
    public bool IsInTreeBanList(BiomassUpgradeTree _tree) => upgradeTrees.Contains(_tree);

    public void BanUpgrade(BiomassUpgrade _upgrade) => Change(() => upgrades.Add(_upgrade));
    public void UnbanUpgrade(BiomassUpgrade _upgrade) => Change(() => upgrades.Remove(_upgrade));
    public void BanUpgradeTree(BiomassUpgradeTree _tree) => Change(() => upgradeTrees.Add(_tree));
    public void UnbanUpgradeTree(BiomassUpgradeTree _tree) => Change(() => upgradeTrees.Remove(_tree));

    static void Change(Action change)
    {
        change();
        UnitCardTemplate.Instance.OrNone()?.RefreshUI();
    }
}
