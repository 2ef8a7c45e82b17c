public sealed class EntityUpgradesTests
{
    static BiomassUpgradeTree MakeTree(int rows)
    {
        var tree = new SceneObject("Tree").Add<BiomassUpgradeTree>();
        tree.grid.SetSize(2, rows);
        tree.grid.Set(0, 0, tree.Object.Add<BiomassUpgrade>());
        return tree;
    }

    [Fact]
    public void Trees_stand_one_below_the_other()
    {
        using var run = new TestRun();
        var upgrades = new SceneObject("Someone").Add<EntityUpgrades>();
        var (first, second, third) = (MakeTree(2), MakeTree(3), MakeTree(4));

        upgrades.AddUpgradeTree(second);
        upgrades.AddUpgradeTree(third);
        upgrades.AddUpgradeTreeToBase(first);

        var whole = upgrades.FinalUpgradeTree;
        Assert.Equal((2, 9), (whole.SizeX, whole.SizeY));
        Assert.Equal([first.grid.Get(0, 0)!, second.grid.Get(0, 0)!, third.grid.Get(0, 0)!],
            [whole.Get(0, 0)!, whole.Get(0, 2)!, whole.Get(0, 5)!]);
        Assert.Equal(3, whole.All().Count);
    }

    [Fact]
    public void An_upgrade_is_bought_once()
    {
        using var run = new TestRun();
        var upgrades = new SceneObject("Someone").Add<EntityUpgrades>();
        var abilities = upgrades.Object.Add<EntityAbilities>();
        upgrades.Object.Add<Entity>();
        var claws = new SceneObject("Claws").Add<BiomassUpgrade>();
        var slash = new SceneObject("Slash", new Transform()).Add<Game.Abilities.Ability>();
        (claws.biomassCost, claws.unlockAbilities, slash.allowMultiple) = (5, [slash], true);
        upgrades.AddUpgrade(claws);
        upgrades.AddUpgrade(claws);
        Assert.Equal((5, 1), (upgrades.BiomassSpentOnTree, abilities.GetAbility(slash).Count));
    }
}
