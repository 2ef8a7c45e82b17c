using Game;
using Game.Abilities.Effects;
using Tarnwick;
using static Game.Unit;

public sealed class VainSearchTests
{
    /// <param name="seenAt">There they see her. She slips into the hiding spot at x and y before their eyes, and stays.</param>
    /// <param name="turns">So many later they are calm again: being seen costs something, and ends.</param>
    /// <param name="isTaken">Somebody stands there afterwards, and doesn't go away.</param>
    [Theory]
    [InlineData("Level_0_Training", "10 1", 8, 2, 3)]
    [InlineData("Level_Outpost", "1 7", 0, 10, 3)]
    [InlineData("Level_1_Mission01", "5 10", 5, 11, 4)]
    [InlineData("Level_1_Mission01", "15 8", 14, 7, 3)]
    [InlineData("Level_Archive", "8 8", 8, 11, 4)]
    [InlineData("Level_Cableway", "5 11", 6, 12, 3)]
    [InlineData("Level_3_Reactor", "16 7", 16, 8, 3)]
    [InlineData("Level_ZORV_HordeMap", "9 2", 9, 1, 4)]
    [InlineData("Level_1_Mission01", "5 10", 5, 11, 2, true)]
    [InlineData("Level_3_Reactor", "16 7", 16, 8, 2, true)]
    public void Who_has_looked_for_her_in_vain_stays_on_his_guard_for_a_while_and_is_calm_again(
        string level, string seenAt, int x, int y, int turns, bool isTaken = false)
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

        for (var turn = 1; turn <= turns; turn++)
        {
            run.EndTurn();
            Assert.All(hunters, hunter => Assert.Equal(turn < turns ? AlertState.Alert : AlertState.Calm, hunter.unit!.alertState));
        }
    }

    /// <summary>His saved shots are for her as she runs past him to a locker.</summary>
    [Fact]
    public void The_boss_of_a_wave_who_has_shot_an_alien_and_lost_it_is_on_his_guard_after_his_turn()
    {
        using var run = Raid.Begin("Level_ZORV_HordeMap");
        var (matriarch, shots) = (LifeformManager.Instance.Matriarch!, 0);
        Outpost.Put(matriarch, "7 2");
        matriarch.SetHealth(99);
        var boss = InstantiateWrapper.Instantiate(Templates.Get("units/Commander")!, At(11, 2).Transform.Position, Maths.Yaw(270)).Get<Entity>()!;
        GlobalEventsManager.Instance.onEntityAttacked.Add((attacker, _) => shots += attacker == boss ? 1 : 0);
        run.Seconds(1);
        run.UntilOrdersAreTaken();

        run.Hide(matriarch, 9, 1);
        Assert.Equal((2, AlertState.Alert), (shots, boss.unit!.alertState));
        run.EndTurn();

        Assert.Equal((null, AlertState.Alert), (boss.unit.LastAlienTile, boss.unit.alertState));
    }

    [Fact]
    public void Who_has_lost_two_aliens_looks_for_both_before_he_is_calm()
    {
        using var post = new Post(Post.Unit("Grunt", 9, 4), Post.Unit("Goliath", 8, 4), Post.Unit("LowGuard", 1, 1));
        var (guard, searched) = (post["LowGuard"], new HashSet<Tile>());
        guard.events.onReachTile.Add((_, tile) => searched.Add(tile));
        guard.unit!.Note(At(0, 0), MarkTileEffect.InvestigateTypes.EnemyPosition, post["Goliath"]);
        guard.unit.Note(At(6, 2), MarkTileEffect.InvestigateTypes.EnemyPosition, post["Grunt"]);
        guard.unit.BecomeAlert();
        post.Rest();

        for (var turn = 0; turn < 5; turn++)
            post.EndTurn();

        Assert.Superset(new HashSet<Tile> { At(0, 0), At(6, 2) }, searched);
        Assert.Equal((AlertState.Calm, null), (guard.unit.alertState, guard.unit.LastAlienTile));
    }

    /// <summary>It hurts him anew in each of his turns.</summary>
    [Fact]
    public void Who_burns_in_acid_and_sees_nobody_is_alarmed_once()
    {
        using var post = new Post(Post.Unit("Grunt", 9, 4), Post.Unit("LowGuard", 0, 1));
        var (guard, alarms) = (post["LowGuard"], 0);
        guard.SetHealth(99);
        guard.events.onAlertStateChange.Add((_, now) => alarms += now == AlertState.Alert ? 1 : 0);
        guard.abilities!.AddAbility(ProvingGround.Template("abilities/disruptor/Corroding"));

        for (var turn = 0; turn < 6; turn++)
            post.EndTurn();

        Assert.Equal((1, AlertState.Calm), (alarms, guard.unit!.alertState));
    }

    [Fact]
    public void Who_is_on_his_guard_still_and_sees_her_again_calls_the_others_again()
    {
        using var post = new Post(Post.Unit("Goliath", 2, 1), Post.Unit("LowGuard", 4, 0, turn: 90), Post.Unit("ArmouredGuard", 7, 0, turn: 90));
        var (guard, calls) = (post["LowGuard"], 0);
        post["ArmouredGuard"].unit!.DisableAI();
        post["ArmouredGuard"].events.onSoundHeard.Add((_, _, kind) => calls += kind == HearingSystem.SoundType.Investigatable ? 1 : 0);
        guard.unit!.BecomeAlert();
        post.Rest();
        post.EndTurn();
        Assert.Equal((AlertState.Alert, 1), (guard.unit.alertState, calls));

        post.Walk(post["Goliath"], 5, 1);

        Assert.Equal((AlertState.Alert, 2), (guard.unit.alertState, calls));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_is_on_his_guard_still_and_is_bitten_or_finds_a_body_calls_the_others_again(bool isBitten)
    {
        using var post = new Post(Post.Unit("Grunt", 2, 1), Post.Unit("Civilian", 4, 1), Post.Unit("LowGuard", 1, 1, turn: 270),
            Post.Unit("ArmouredGuard", 4, 0, turn: 90));
        var (grunt, dead, guard, calls) = (post["Grunt"], post["Civilian"], post["LowGuard"], 0);
        post["ArmouredGuard"].unit!.DisableAI();
        guard.SetHealth(99);
        grunt.canBeSeen = false;
        dead.Object.SetActive(false);
        guard.unit!.BecomeAlert();
        post.Rest();
        post.EndTurn();
        post["ArmouredGuard"].events.onSoundHeard.Add((_, _, kind) => calls += kind == HearingSystem.SoundType.Investigatable ? 1 : 0);

        if (isBitten)
        {
            post.Do(grunt, DefaultActions.Instance.attack, guard);
        }
        else
        {
            dead.Object.SetActive(true);
            dead.health.data.Value = 0;
            post.Turn(guard, 90);
            post.EndTurn();
        }

        Assert.Equal((AlertState.Alert, 1), (guard.unit.alertState, calls));
    }

    /// <summary>Each noise gives him something to search in every second turn.</summary>
    [Fact]
    public void Who_is_lured_again_and_again_calms_down_all_the_same()
    {
        using var post = new Post(Post.Unit("Grunt", 9, 4), Post.Unit("LowGuard", 1, 1));
        var guard = post["LowGuard"];
        guard.unit!.BecomeAlert();
        post.Rest();

        for (var turn = 0; turn < 5; turn++)
        {
            if (turn % 2 == 0)
                HearingSystem.Instance!.MakeSound(post["Grunt"].Object, At(turn + 1, 0).Transform.Position, post["Grunt"],
                    HearingSystem.SoundType.Investigatable, HearingSystem.SoundRangeEnum.Range5);
            post.EndTurn();
        }

        Assert.Equal(AlertState.Calm, guard.unit.alertState);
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

        for (var turn = 0; turn < 5; turn++)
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
        for (var turn = 0; turn < 4; turn++)
            post.EndTurn();
        Assert.Equal(AlertState.Calm, guard.unit.alertState);
    }
}
