using Game;
using static Game.Unit;

public sealed class VainSearchTests
{
    /// <param name="seenAt">There they see her. She slips into the hiding spot at x and y before their eyes, and stays.</param>
    /// <param name="isTaken">Somebody stands there afterwards, and doesn't go away.</param>
    [Theory]
    [InlineData("Level_0_Training", "10 1", 8, 2)]
    [InlineData("Level_Outpost", "1 7", 0, 10)]
    [InlineData("Level_1_Mission01", "5 10", 5, 11)]
    [InlineData("Level_1_Mission01", "15 8", 14, 7)]
    [InlineData("Level_Archive", "8 8", 8, 11)]
    [InlineData("Level_Cableway", "5 11", 6, 12)]
    [InlineData("Level_3_Reactor", "16 7", 16, 8)]
    [InlineData("Level_ZORV_HordeMap", "9 2", 9, 1)]
    [InlineData("Level_1_Mission01", "5 10", 5, 11, true)]
    [InlineData("Level_3_Reactor", "16 7", 16, 8, true)]
    public void Who_has_looked_for_her_in_vain_is_calm_again_within_five_turns(
        string level, string seenAt, int x, int y, bool isTaken = false)
    {
        using var run = Raid.Begin(level);
        // Of the waves the first comes only now.
        if (Raid.Garrison.TrueForAll(human => human.HasLabel("Civilian")))
            run.EndTurn();
        var matriarch = LifeformManager.Instance.Matriarch!;
        matriarch.SetHealth(99);
        Outpost.Put(matriarch, seenAt);
        run.LookRound();
        run.Hide(matriarch, x, y);
        var hunters = Raid.Garrison.FindAll(human => human.unit!.alertState == AlertState.Alert);
        Assert.NotEmpty(hunters);
        if (isTaken)
        {
            var bystander = Raid.Garrison.Find(human => !hunters.Contains(human))!;
            bystander.unit!.DisableAI();
            Outpost.Put(bystander, seenAt);
        }

        for (var turn = 0; turn < 5; turn++)
            run.EndTurn();

        Assert.All(hunters, hunter => Assert.Equal(AlertState.Calm, hunter.unit!.alertState));
    }

    [Fact]
    public void Who_has_lost_a_Grunt_that_then_evolves_is_calm_again()
    {
        using var post = new Post(Post.Unit("Grunt", 2, 3), Post.Unit("LowGuard", 5, 2, turn: 270));
        var (grunt, guard, evolve) = (post["Grunt"], post["LowGuard"], ProvingGround.Template("abilities/Transform To Striker"));
        ProvingGround.Biomass = 99;
        grunt.SetActionPoints(20);
        post.Walk(grunt, 2, 2);
        post.Walk(grunt, 0, 3);
        grunt.abilities!.AddAbility(evolve);
        grunt.abilities.UseAbility(evolve, forceActive: true);
        post.Run.Until(() => post["Striker"].Alive());
        post["Striker"].canBeSeen = false;
        post.Rest();
        Assert.Equal(AlertState.Alert, guard.unit!.alertState);

        for (var turn = 0; turn < 3; turn++)
            post.EndTurn();

        Assert.Equal(AlertState.Calm, guard.unit.alertState);
    }

    /// <summary>What lies there then alarms him too, once.</summary>
    [Theory]
    [InlineData("Grunt")]
    [InlineData("Civilian")]
    public void Who_has_shot_an_alien_or_found_a_body_is_calm_again_soon(string dead)
    {
        using var post = new Post(Post.Unit("Goliath", 9, 4), Post.Unit(dead, 4, 1), Post.Unit("LowGuard", 1, 1, turn: 270));
        var (victim, guard) = (post[dead], post["LowGuard"]);
        victim.health.data.Value = dead == "Grunt" ? 1 : 0;
        post.Rest();
        post.Turn(guard, 90);

        post.EndTurn();
        Assert.Equal((false, AlertState.Alert), (victim.Alive() && victim.IsAlive, guard.unit!.alertState));
        post.EndTurn();
        post.EndTurn();
        Assert.Equal(AlertState.Calm, guard.unit.alertState);
    }
}
