/*
 * Checks how a unit gains, holds and loses abilities. MakeUnit builds the unit and MakeTemplate an
 * ability to copy from; the tests add or remove through EntityAbilities and then look at its
 * instances, its lookup by template and the events raised. The last test calls nothing itself, but
 * lets a unit that was not loaded receive its starting abilities as frames pass.
 */
using Game.Abilities;

public sealed class EntityAbilitiesTests
{
    static (Entity, EntityAbilities) MakeUnit(bool isNew = false)
    {
        var unit = new SceneObject("Someone");
        var abilities = unit.Add<EntityAbilities>();
        // A unit marked as loaded gets no starting abilities by itself, so a test begins with
        // none; isNew leaves that step to the first frames.
        abilities.isLoaded = !isNew;
        return (unit.Add<Entity>(), abilities);
    }

    static Ability MakeTemplate(string name = "Leap", bool allowMultiple = false)
    {
        // The Transform given as parent keeps the ability out of the level, which makes it a
        // template. One made without it, like the stray below, is refused.
        var ability = new SceneObject(name, new Transform()).Add<Ability>();
        ability.allowMultiple = allowMultiple;
        return ability;
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 3)]
    public void A_unit_holds_an_ability_once_unless_it_may_have_several(bool allowMultiple, int held)
    {
        using var run = new TestRun();
        var (unit, abilities) = MakeUnit();
        var leap = MakeTemplate(allowMultiple: allowMultiple);
        var heard = new List<string>();
        unit.events.onAbilityGained.Add((_, _, _) => heard.Add("unit "));
        GlobalEventsManager.Instance.onAbilityGained.Add((_, _, _) => heard.Add("all "));

        for (var i = 0; i < 3; i++)
            abilities.AddAbility(leap);
        // One that lies in the level is nobody's template.
        abilities.AddAbility(new SceneObject("Stray").Add<Ability>());

        Assert.Equal(held, abilities.GetAbilityInstance("Leap").Count);
        // The unit's own event comes before the global one at every gain, so three copies give
        // "unit all " three times. A refused ability raises neither.
        Assert.Equal(string.Concat(Enumerable.Repeat("unit all ", held)), string.Concat(heard));
    }

    [Fact]
    public void The_oldest_goes_first_and_the_last_takes_all_trace_along()
    {
        using var run = new TestRun();
        var (_, abilities) = MakeUnit();
        var leap = MakeTemplate(allowMultiple: true);
        var first = abilities.CreateAbility(leap)!;
        var second = abilities.CreateAbility(leap)!;

        // Of the two copies the one created first goes, and the later call without an amount
        // removes the rest.
        abilities.RemoveAbilityPrefab(leap, EntityAbilities.RemovalAmount.One);
        Assert.Equal([second], abilities.Instances);
        abilities.RemoveAbility(leap);
        run.Frames(1);

        Assert.False(first.Alive() || second.Alive() || abilities.HasAbility(leap));
        // The entry for the template has to go with its last copy, not stay behind as an empty
        // list.
        Assert.Empty(abilities.prefab2Instance);
    }

    [Theory]
    [InlineData(true, "Leap, Feast, Rage", "")]
    [InlineData(false, "Rage", "NO MUTAGEN MANAGER - NO MUTAGENS ADDED TO: Someone")]
    public void A_battle_gives_each_unit_what_it_starts_with(bool hasManager, string held, string error)
    {
        using var run = new TestRun();
        if (hasManager)
        {
            // The manager is built as a template first, so that its Singleton already points to it
            // when the copy enters the scene.
            var manager = new SceneObject("Mutagen", new Transform());
            manager.Add<Singleton>().singletonType = manager.Add<MutagenManager>();
            manager.Copy();
        }
        var (_, abilities) = MakeUnit(isNew: true);
        abilities.startingAbilities = [MakeTemplate("Leap"), MakeTemplate("Feast")];
        abilities.boosterAbilityPrefabs = [MakeTemplate("Rage")];

        // The abilities are set before any frame runs, as the unit hands them out during these
        // frames.
        run.Frames(3);

        // Starting abilities come before boosters in the list. Without a manager the boosters are
        // still given, but the starting ones are not, and one error names the unit.
        Assert.Equal(held, string.Join(", ", abilities.instances.Select(ability => ability.Name.Replace("(Clone)", ""))));
        Assert.Equal(error, string.Join("", run.TakeErrors()));
    }
}
