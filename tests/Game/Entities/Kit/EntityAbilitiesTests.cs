using Game.Abilities;
using Game.Abilities.Effects;
using Game.Mutagen;

public sealed class EntityAbilitiesTests
{
    static (Entity, EntityAbilities) MakeUnit(bool isNew = false)
    {
        var unit = new SceneObject("Someone");
        var abilities = unit.Add<EntityAbilities>();
        abilities.isLoaded = !isNew;
        return (unit.Add<Entity>(), abilities);
    }

    static Ability MakeTemplate(string name = "Leap", bool allowMultiple = false)
    {
        var ability = new SceneObject(name, new Transform()).Add<Ability>();
        ability.allowMultiple = allowMultiple;
        return ability;
    }

    static void AddMutagenManager()
    {
        var manager = new SceneObject("Mutagen", new Transform());
        manager.Add<Singleton>().singletonType = manager.Add<MutagenManager>();
        manager.Copy();
    }

    static string Held(EntityAbilities abilities) =>
        string.Join(", ", abilities.Instances.Select(ability => ability.Prefab!.Name));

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
        Assert.Equal(string.Concat(Enumerable.Repeat("unit all ", held)), string.Concat(heard));
    }

    [Fact]
    public void Nobody_holds_the_ability_of_an_empty_entry_in_a_list()
    {
        using var run = new TestRun();
        Assert.False(MakeUnit().Item2.HasAbility(null));
    }

    [Fact]
    public void The_oldest_goes_first_and_the_last_takes_all_trace_along()
    {
        using var run = new TestRun();
        var (_, abilities) = MakeUnit();
        var leap = MakeTemplate(allowMultiple: true);
        var first = abilities.CreateAbility(leap)!;
        var second = abilities.CreateAbility(leap)!;

        abilities.RemoveAbilityPrefab(leap, RemovalAmount.One);
        Assert.Equal([second], abilities.Instances);
        abilities.RemoveAbility(leap);
        run.Frames(1);

        Assert.False(first.Alive() || second.Alive() || abilities.HasAbility(leap));
        Assert.Empty(abilities.prefab2Instance);
    }

    [Theory]
    [InlineData(true, "Leap, Feast, Rage", "")]
    [InlineData(false, "Rage", "NO MUTAGEN MANAGER - NO MUTAGENS ADDED TO: Someone")]
    public void A_battle_gives_each_unit_what_it_starts_with(bool hasManager, string held, string error)
    {
        using var run = new TestRun();
        if (hasManager)
            AddMutagenManager();
        var (_, abilities) = MakeUnit(isNew: true);
        abilities.startingAbilities = [MakeTemplate("Leap"), MakeTemplate("Feast")];
        abilities.boosterAbilityPrefabs = [MakeTemplate("Rage")];

        run.Frames(3);

        Assert.Equal(held, Held(abilities));
        Assert.Equal(error, string.Join("", run.TakeErrors()));
    }

    [Theory]
    [InlineData("Grunt", "Fantassin", "Level_Test", "Reflexes2, Evolve")]
    [InlineData("Runt", "Grunt", "Level_Test", "Evolve")]
    [InlineData("Striker", "Striker", "Level_Test", "")]
    [InlineData("Grunt", "Grunt", "MainMenu_Original", "")]
    public void What_the_player_bought_goes_to_its_kind_in_any_language(string name, string shown, string scene, string held)
    {
        const string ability = "components: [Ability]";
        using var player = new PlayerRun().SignedIn();
        using var content = new TestContent(($"scenes/{scene}", "children: []"),
            ("abilities/Reflexes2", ability), ("abilities/Evolve", ability), ("abilities/Locked", ability));
        Scenes.Active = Scenes.Load(scene, additive: true);
        AddMutagenManager();
        PlayerRun.Player.MetaData!.GetMutagenUpgradesByName("Grunt")!["Reflexes"] =
            new() { effects = [new() { abilities = "Reflexes1" }, new() { abilities = "Reflexes2" }] };
        PlayerRun.Player.UserMutagenUpgrades.Add(new() { id = "Reflexes", currentLevel = 1 });
        PlayerRun.Player.upgradesData.userUpgradeData.AddRange(
            [new("", "Evolve", true), new("", "Locked", false), new("", "Unwritten", true)]);
        var unit = new SceneObject(name);
        unit.SetActive(false);
        var (entity, abilities) = (unit.Add<Entity>(), unit.Add<EntityAbilities>());
        (entity.faction, entity.labels, unit.Add<UIInfo>().displayName) = (Faction.Alien, ["Alien"], shown);

        unit.SetActive(true);
        player.Settle();

        Assert.Equal(held, Held(abilities));
    }

    [Fact]
    public void An_ability_is_used_by_its_name_unless_it_is_switched_off_or_busy()
    {
        using var run = new TestRun();
        var (unit, abilities) = MakeUnit();
        unit.SetHealth(1);
        var leap = MakeTemplate();
        leap.displayName = "Great leap";
        leap.Object.Add<MoveEffect>();
        var effect = abilities.CreateAbility(leap)!.AbilityEffects[0];
        var uses = 0;
        unit.events.onAbilityActivate.Add((_, _, _) => uses++);

        abilities.DisableAbility(leap);
        abilities.UseAbility("Great leap");
        Assert.Equal(0, uses);
        abilities.EnableAbility(leap);
        abilities.UseAbility("Great leap");
        effect.OnPrepare();
        abilities.UseAbility("Great leap");
        Assert.Equal((1, true), (uses, abilities.HasAbilityEffectInUse));
        abilities.UseAbility(leap, forceActive: true);
        Assert.Equal(2, uses);
    }

    [Fact]
    public void The_start_of_a_battle_announces_no_gifts_and_the_destroyed_drop_out()
    {
        using var run = new TestRun();
        var (unit, abilities) = MakeUnit();
        unit.events.onAbilityGained.Add((_, _, _) => Log.Error("It was announced."));
        InitialisationManager.initialising = true;

        var leap = abilities.CreateAbility(MakeTemplate())!;
        Assert.True(abilities.HasAbilityInstance("Leap") && !abilities.HasAbilityInstance("leap"));
        leap.Object.DestroyNow();

        Assert.Empty(abilities.Instances);
    }
}
