using Game.Abilities.Effects;
using Game.Abilities.Triggers;
using ZORV_HORDE.Environment;
using static Post;

/// <summary>With the aliens' own abilities, in a whole battle.</summary>
public sealed class SwarmTriggerTests
{
    [Fact]
    public void A_bonus_that_wants_no_company_comes_and_goes_with_the_mode_also_over_a_load()
    {
        using var post = new Post(Unit("Grunt", 1, 1), Unit("Striker", 2, 1));
        post["Grunt"].abilities!.AllBelow<OnGroupAttackTrigger>().Single().wantsCompany = false;
        List<int> bonuses = [];
        foreach (var isOn in (bool[])[true, false, true])
        {
            GroupAttack.Instance.ToggleGroupAttack(isOn);
            post.Rest();
            Note();
        }
        post.Reload();
        Note();
        Assert.Equal([1, 0, 1, 0], bonuses);

        void Note() => bonuses.Add(post["Grunt"].abilities!.AllBelow<StatModEffect>()
            .Where(effect => effect.requireGroupAttack).Sum(effect => effect.effectInstances.Count));
    }

    [Theory]
    [InlineData(true, 50, 2, 0, "unlock")]
    [InlineData(true, 49, 2, 0, "poverty")]
    [InlineData(true, 50, 2, 1, "")]
    [InlineData(true, 50, 3, 0, "")]
    [InlineData(false, 50, 2, 0, "")]
    public void The_price_of_a_locked_door_is_asked_of_who_stops_there_but_not_of_who_eats_there(
        bool isForSale, int biomass, int x, int food, string prompt)
    {
        using var post = new Post(Unit("Grunt", 1, 2));
        if (food > 0)
            Templates.Get("units/Pile")!.Copy(new(x, 0, 2), default).Get<Entity>()!.biomassWorth = food;
        Door.doors.Single().Lock();
        if (isForSale)
            new SceneObject("Map").Add<EnvironmentManager>().totalSectionUnlocked = 1;
        BiomassManager.Instance.globalBiomass.Value = biomass;
        post.Walk(post["Grunt"], x, 2);
        Assert.Equal(prompt, Prompt);
    }

    [Theory]
    [InlineData(50, 2, "unlock")]
    [InlineData(49, 2, "poverty")]
    [InlineData(50, 1, "")]
    public void An_ability_that_the_player_uses_asks_the_price_of_the_door_at_which_its_user_stands(int biomass, int x, string prompt)
    {
        using var post = new Post(Unit("Grunt", x, 2));
        Door.doors.Single().Lock();
        new SceneObject("Map").Add<EnvironmentManager>().totalSectionUnlocked = 1;
        BiomassManager.Instance.globalBiomass.Value = biomass;
        ProvingGround.Cast<ShowDoorUnlockUIEffect>(post["Grunt"], post["Grunt"]);
        post.Rest();
        Assert.Equal(prompt, Prompt);
    }

    static string Prompt =>
        (Panel.unlockPrompt!.Active ? "unlock" : "") + (Panel.povertyPrompt!.Active ? "poverty" : "");

    static DoorUnlockPanel Panel => HUD.Instance!.doorUnlockPanel!;

    [Fact]
    public void The_price_of_a_locked_door_is_asked_when_all_have_shot_at_who_came_there()
    {
        using var post = new Post(Unit("Grunt", 1, 2));
        var door = Door.doors.Single();
        door.Lock();
        new SceneObject("Map").Add<EnvironmentManager>().totalSectionUnlocked = 1;
        var prompt = HUD.Instance!.doorUnlockPanel!.povertyPrompt!;
        post["Grunt"].events.onReachTile.Add((_, _) =>
            Reactions.Instance.AddReaction(new() { owner = door, reaction = _ => Shots() }));

        post.Walk(post["Grunt"], 2, 2);

        Assert.True(prompt.Active);

        IEnumerator Shots()
        {
            yield return Wait.Seconds(10);
            Assert.False(prompt.Active);
        }
    }
}
