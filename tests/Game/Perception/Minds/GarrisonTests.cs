using Game;
using Game.Abilities;
using Tarnwick;
using static Game.Abilities.Effects.MarkTileEffect;
using static Post;

/// <summary>The humans as the game ships them: senses, minds and figures together.</summary>
public sealed class GarrisonTests
{
    static int Hits(Post post, Action deeds)
    {
        var hits = 0;
        GlobalEventsManager.Instance.onEntityAttacked.Add((attacker, _) => hits += attacker.faction == Faction.Human ? 1 : 0);
        post["Goliath"].SetHealth(99);
        deeds();
        return hits;
    }

    [Fact]
    public void A_guard_hears_a_door_walks_there_looks_around_and_calms_down_also_across_a_save()
    {
        using var post = new Post(Unit("Grunt", 3, 3), Unit("LowGuard", 3, 1, turn: 90));
        HearingSystem.Instance!.MakeSound(post["Grunt"].Object, At(1, 1).Transform.Position, post["Grunt"],
            HearingSystem.SoundType.Standard, HearingSystem.SoundRangeEnum.Door2);
        post.Rest();
        post.Reload();
        var guard = post["LowGuard"];
        Assert.Equal(("3,1 Suspicious", At(1, 1)), (StateOf(guard), guard.unit!.TileToInvestigate));

        var seen = new HashSet<Tile>();
        guard.events.onUpdateVision.Add(() =>
            seen.UnionWith(guard.CurrentTile == At(1, 1) ? guard.vision!.lastVisionData!.allVisionTiles : []));
        post.EndTurn();

        Assert.Equal("1,1 Calm", StateOf(guard));
        Assert.Superset(new HashSet<Tile> { At(1, 0), At(1, 2) }, seen);
        Assert.DoesNotContain(At(1, 0), guard.vision!.lastVisionData!.allVisionTiles);
    }

    [Fact]
    public void A_guard_who_stands_still_notices_a_pile_that_appears_before_him()
    {
        using var post = new Post(Unit("Grunt", 9, 4), Unit("LowGuard", 3, 1, turn: 90), Unit("Civilian", 5, 1));
        post["Civilian"].Kill();
        post.Run.Seconds(5);
        post.Rest();
        Assert.Equal(("3,1 Suspicious", At(5, 1)), (StateOf(post["LowGuard"]), post["LowGuard"].unit!.TileToInvestigate));
    }

    [Fact]
    public void A_pile_that_a_guard_had_not_noticed_when_the_battle_was_saved_is_news_to_him_afterwards()
    {
        using var post = new Post(Unit("Grunt", 9, 4), Unit("LowGuard", 3, 1, turn: 270));
        InstantiateWrapper.Instantiate(Templates.Get("PlayerUnits/BiomassPileLvl1")!, At(5, 1).Transform.Position, default);
        post.Rest();
        Assert.Equal("3,1 Calm", StateOf(post["LowGuard"]));

        post.Reload();
        post.Turn(post["LowGuard"], 90);

        Assert.Equal(("3,1 Suspicious", At(5, 1)), (StateOf(post["LowGuard"]), post["LowGuard"].unit!.TileToInvestigate));
    }

    [Fact]
    public void Who_sees_an_alien_calls_his_neighbour_and_shoots_in_his_turn()
    {
        using var post = new Post(Unit("Goliath", 2, 1), Unit("LowGuard", 4, 0, turn: 90), Unit("ArmouredGuard", 7, 0, turn: 90));
        Assert.Equal(0, Hits(post, () => post.Walk(post["Goliath"], 5, 1)));
        Assert.Equal(("4,0 Alert", "7,0 Suspicious"), (StateOf(post["LowGuard"]), StateOf(post["ArmouredGuard"])));
        Assert.Equal(2, Hits(post, post.EndTurn));
    }

    /// <summary>Where he heard the shot he sees his comrade, and nothing else.</summary>
    [Theory]
    [InlineData("Level_Outpost", "12 5", "9 4", "8 6")]
    [InlineData("Level_1_Mission01", "2 6", "3 8", "3 7")]
    public void Who_hears_a_comrade_shoot_looks_for_the_alien_too(string level, string shooter, string prey, string neighbour)
    {
        using var run = Raid.Begin(level);
        var (guard, alien) = (Raid.Garrison.Find(human => human.CurrentTile == Outpost.At(neighbour))!, Raid.Swarm[0]);
        Raid.Swarm.ForEach(other => other.canBeSeen = other == alien);
        alien.SetHealth(99);
        Outpost.Put(alien, prey);
        run.LookRound();
        Assert.Equal([Outpost.At(shooter)], Raid.Garrison.FindAll(human => human.unit!.alertState == Game.Unit.AlertState.Alert).ConvertAll(human => human.CurrentTile));

        run.EndTurn();

        Assert.Equal(Game.Unit.AlertState.Alert, guard.unit!.alertState);
    }

    [Fact]
    public void A_guard_runs_to_where_he_lost_an_alien_and_is_alert_until_he_has_looked_there()
    {
        using var post = new Post(Unit("Grunt", 2, 3), Unit("LowGuard", 5, 2, turn: 270));
        var (grunt, guard) = (post["Grunt"], post["LowGuard"]);
        grunt.SetActionPoints(20);
        post.Walk(grunt, 2, 2);
        post.Walk(grunt, 0, 3);
        post.Do(grunt, DefaultActions.Instance.enterHidingSpot, Scenes.First<HidingSpot>()!);
        var lostAt = guard.unit!.LastAlienTile!;
        // He isn't there yet, and still after it.
        guard.SetActionPoints(1);
        post.EndTurn();
        Assert.EndsWith("Alert", StateOf(guard));

        guard.SetActionPoints(9);
        post.EndTurn();
        Assert.Equal((lostAt, null, Game.Unit.AlertState.Alert), (guard.CurrentTile, guard.unit.LastAlienTile, guard.unit.alertState));
        // He stays on his guard for one more turn.
        post.EndTurn();
        Assert.EndsWith("Alert", StateOf(guard));
        post.EndTurn();
        Assert.EndsWith("Calm", StateOf(guard));
        Assert.Equal(grunt.health.max.Value, grunt.health.data.Value);
    }

    [Theory]
    [InlineData("LowGuard", false)]
    [InlineData("LowGuard", true)]
    [InlineData("Marksman", false)]
    [InlineData("Blade", false)]
    public void A_pile_draws_a_guard_and_alarms_him_when_he_is_there(string kind, bool hasLostAnAlienThere)
    {
        using var post = new Post(Unit("Grunt", 9, 4), Unit(kind, 1, 1, turn: 90), Unit("Civilian", 4, 1, turn: 90));
        post["Civilian"].health.data.Value = 0;
        post.Rest();
        post.Run.Seconds(3);
        Assert.Equal("1,1 Suspicious", StateOf(post[kind]));
        if (hasLostAnAlienThere)
        {
            post[kind].unit!.Note(At(4, 1), InvestigateTypes.EnemyPosition, post["Grunt"]);
            post[kind].unit!.SetAlertState(Game.Unit.AlertState.Alert, allowInterrupt: true);
        }
        post.EndTurn();
        Assert.Equal("4,1 Alert", StateOf(post[kind]));
    }

    [Theory]
    [InlineData(4, 2, true)]
    [InlineData(4, 1, true)]
    [InlineData(4, 0, false)]
    [InlineData(4, 3, false)]
    public void Only_a_guard_whose_round_leads_right_past_remains_finds_them(int x, int y, bool isAlarmed)
    {
        using var post = new Post(Unit("Grunt", 9, 4), $"Remains: {{ extends: units/Remains, at: [{x}, 0, {y}] }}",
            Round("Wall", (0, 2), (7, 2)), Unit("LowGuard", 0, 2, more: "Unit: { patrolRoute: /Wall }"));
        var states = new List<Game.Unit.AlertState>();
        for (var turn = 0; turn < 3; turn++)
        {
            post.EndTurn();
            states.Add(post["LowGuard"].unit!.alertState);
        }
        Assert.Equal(isAlarmed, states.Contains(Game.Unit.AlertState.Alert));
    }

    [Fact]
    public void A_guard_who_had_his_back_turned_to_the_meal_finds_what_is_left_on_his_round_also_across_a_save()
    {
        using var post = new Post(Unit("Goliath", 2, 0, more: "Entity: { canBeSeen: false }"), Unit("Civilian", 3, 1, turn: 90),
            Round("Back", (4, 2), (0, 2)), Unit("LowGuard", 4, 2, turn: 90, "Unit: { patrolRoute: /Back }"));
        ProvingGround.Aim(post["Goliath"].abilities!.GetFirstAbilityInstance("Devour(Clone)")!, post["Civilian"]);
        post.Rest();
        Assert.Equal((At(3, 1), "4,2 Calm"), (post["Remains"].CurrentTile, StateOf(post["LowGuard"])));

        post.Reload();
        post.EndTurn();

        Assert.Equal(Game.Unit.AlertState.Alert, post["LowGuard"].unit!.alertState);
    }

    [Theory]
    [InlineData("LowGuard", 180)]
    [InlineData("ArmouredGuard", 0)]
    public void The_dead_fall_away_from_a_door(string kind, int facing)
    {
        using var post = new Post(Unit("Grunt", 9, 4), Unit(kind, 2, 2, facing));
        var guard = post[kind];

        guard.health.data.Value = 0;
        post.Run.Seconds(2.5f);

        var head = guard.AllBelow<Transform>().First(part => part.Name == "Head").Position;
        Assert.InRange(head.Z - guard.Transform.Position.Z, -2, 0.2f);
    }

    [Fact]
    public void The_veteran_shoots_once_at_who_steps_into_his_sight()
    {
        using var post = new Post(Unit("Goliath", 2, 1), Unit("HighGuard", 4, 0, turn: 90));
        Assert.Equal(1, Hits(post, () => post.Walk(post["Goliath"], 6, 1)));
    }

    /// <summary>Who lives on after the first shot gets both.</summary>
    [Theory]
    [InlineData(99, 0)]
    [InlineData(1, 1)]
    public void Of_two_saved_shots_one_is_kept_when_the_other_has_killed_first(int health, int left)
    {
        using var post = new Post(Unit("Grunt", 0, 1), Unit("Goliath", 0, 4),
            Unit("HighGuard", 8, 0, turn: 270), Unit("HighGuard", 8, 2, turn: 270));
        var veterans = Raid.Garrison;
        post["Grunt"].dodge = 0;
        post["Grunt"].SetHealth(health);

        post.Walk(post["Grunt"], 4, 1);

        Assert.Equal((health > 10, left), (post["Grunt"].Alive(), veterans.Sum(veteran => veteran.attackActions.data.Value)));
    }

    /// <summary>He has run through the door for it, and has a single point left.</summary>
    [Fact]
    public void The_controller_dazzles_for_one_turn_whom_he_cannot_shoot_any_more()
    {
        using var post = new Post(Unit("Goliath", 8, 2), Unit("ControllerGuard", 6, 3, turn: 270));
        var (goliath, controller) = (post["Goliath"], post["ControllerGuard"].unit!);
        controller.Note(goliath.CurrentTile!, InvestigateTypes.EnemyPosition, goliath);
        controller.BecomeAlert();
        post.Rest();
        var points = new List<int>();
        for (var turn = 0; turn < 3; turn++)
        {
            points.Add(goliath.ap.data.Value);
            post.EndTurn();
        }
        Assert.Equal([points[0], points[0] - 3, points[0]], points);
    }

    [Fact]
    public void The_controller_armours_his_men_while_he_lives()
    {
        using var post = new Post(Unit("Goliath", 0, 4), Unit("LowGuard", 6, 0), Unit("ControllerGuard", 5, 1));
        Assert.Equal(1, post["LowGuard"].armour.data.Value);
        post["ControllerGuard"].health.data.Value = 0;
        post.Rest();
        Assert.Equal(0, post["LowGuard"].armour.data.Value);
    }

    [Fact]
    public void The_mech_swings_its_torso_to_its_target_and_back()
    {
        using var post = new Post(Unit("Goliath", 7, 2), Unit("Boss", 4, 1, turn: 270));
        var mech = post["Boss"];
        post.Turn(mech, 90);
        var angles = new List<float>();
        mech.events.onAttack.Add((_, _) => angles.Add(MathF.Round(mech.AniController!.GetFloat("MechRotation"))));
        Assert.Equal(2, Hits(post, post.EndTurn));
        Assert.Equal([-18, -18, 0], [.. angles, mech.AniController!.GetFloat("MechRotation")]);
    }

    [Theory]
    [InlineData("Boss", 90)]
    [InlineData("LowGuard", 0)]
    public void A_mechs_mind_turns_the_torso_when_told_and_waits_for_none_that_is_missing(string kind, float angle)
    {
        using var post = new Post(Unit("Grunt", 4, 0), Unit(kind, 4, 2, turn: 90));
        var human = post[kind];
        var mind = human.Below<MechEntityAI>().OrNone()
            ?? human.abilities!.CreateAbility(Templates.Get("abilities/humans/minds/AiMech")!.Get<Ability>())!.Get<MechEntityAI>()!;

        mind.RotateMechToFaceEnemy(human, post["Grunt"]);
        post.Run.Seconds(4);

        Assert.Equal(angle, human.AniController!.GetFloat("MechRotation"), 0.01f);
    }

    [Fact]
    public void Zavizevuz_vanishes_to_the_far_end_of_his_round()
    {
        using var post = new Post(Unit("Grunt", 0, 0), Unit("Zavizevuz", 2, 1, turn: 90, "Unit: { patrolRoute: /Round }"),
            "Round: { components: [PatrolRoute: { route: [/Round/A, /Round/B] }], children: ["
            + "A: { at: [2, 0, 1], components: [GridObject, PatrolPoint] }, "
            + "B: { at: [9, 0, 4], components: [GridObject, PatrolPoint] }] }");
        post.Walk(post["Grunt"], 3, 0);
        post.EndTurn();
        Assert.Equal("9,4 Alert", StateOf(post["Zavizevuz"]));
    }

    [Theory]
    [InlineData("true")]
    [InlineData("false")]
    public void A_researcher_goes_from_one_work_to_the_other_blind_meanwhile_and_flees_when_frightened(string byChance)
    {
        using var post = new Post(Unit("Grunt", 9, 4), Desk("West", 1), Desk("East", 5),
            "Exit: { at: [9, 0, 0], components: [GridObject, ExitTile] }",
            Unit("Civilian", 1, 1, 180,
                $"Unit: {{ pointsOfInterest: [/West, /East], randomiseInterestNavigation: {byChance} }}"));
        var researcher = post["Civilian"];
        var places = new List<string>();
        while (places.Count < 3)
        {
            Assert.InRange(TurnManager.Instance.turnsPassed, 0, 12);
            post.Run.Seconds(2);
            Assert.Equal(("Work", false), (researcher.AniController!.AnimatorComponent!.StateOf().Name,
                researcher.vision!.canSee));
            if (places.LastOrDefault() != Trial.CellOf(researcher))
                places.Add(Trial.CellOf(researcher));
            post.EndTurn();
        }
        Assert.Equal(["1,1", "5,1", "1,1"], places);

        researcher.unit!.BecomeAlert();
        post.Rest();
        post.EndTurn();
        post.EndTurn();
        Assert.Equal(("9,0", true), (Trial.CellOf(researcher), researcher.isExiled));
        Assert.All(Scenes.All<InteractionPoint>(), place => Assert.False(place.isOccupied));

        static string Desk(string name, int x) => $"{name}: {{ extends: props/WorkPlace, at: [{x}, 0, 1], turn: 180 }}";
    }

    [Fact]
    public void Two_guards_who_want_past_each_other_in_a_doorway_both_come_through()
    {
        using var post = new Post(Unit("Grunt", 9, 4, more: "Entity: { canBeSeen: false }"),
            Round("In", (2, 2), (6, 3)), Unit("LowGuard", 2, 2, more: "Unit: { patrolRoute: /In }"),
            Round("Out", (2, 3), (6, 2)), Unit("HighGuard", 2, 3, more: "Unit: { patrolRoute: /Out }"));
        var reached = new HashSet<string>();
        foreach (var guard in Raid.Garrison)
            guard.events.onReachTile.Add((_, tile) => reached.Add($"{guard.Name} {Trial.CellOf(tile)}"));

        for (var turn = 0; turn < 10; turn++)
            post.EndTurn();

        Assert.Superset(new HashSet<string> { "LowGuard 6,3", "HighGuard 6,2" }, reached);
    }

    /// <summary>He took himself for barred, and ran to a tile by chance: past the alien, into a corner.</summary>
    [Fact]
    public void A_guard_who_sees_an_alien_as_he_turns_to_his_round_shoots_it()
    {
        using var run = Raid.Begin("Level_Cableway");
        var (porter, alien) = (Outpost.HumanAt(6, 7), Raid.Swarm[0]);
        Raid.Swarm.ForEach(other => other.canBeSeen = other == alien);
        Outpost.Put(alien, "3 7");

        run.EndTurn();

        Assert.Equal(("6,7", 0), (Trial.CellOf(porter), porter.attackActions.data.Value));
    }

    /// <summary>He ran right up to it, and had no point left for the shot.</summary>
    [Theory]
    [InlineData("Level_Outpost", "12 5", "5 5")]
    [InlineData("Level_Outpost", "8 6", "13 4")]
    [InlineData("Level_Archive", "14 10", "8 8")]
    [InlineData("Level_0_Training", "12 8", "11 3")]
    public void A_guard_who_sees_an_alien_beyond_his_range_comes_as_near_as_leaves_him_the_shot(string level, string post, string place)
    {
        using var run = Raid.Begin(level);
        var (guard, alien) = (Raid.Garrison.Find(human => human.CurrentTile == Outpost.At(post))!, Raid.Swarm[0]);
        Raid.Swarm.ForEach(other => other.canBeSeen = other == alien);
        Outpost.Put(alien, place);
        run.LookRound();
        Assert.True(guard.vision!.CanSeeEntity(alien));
        Assert.Equal(1, guard.attackActions.data.Value);

        run.EndTurn();

        Assert.Equal(0, guard.attackActions.data.Value);
    }

    [Fact]
    public void A_guard_whose_round_begins_behind_a_locked_door_waits_for_it_to_open()
    {
        using var run = Raid.Begin("Level_1_Mission01");
        var sergeant = Script.Named<Entity>("StrikerGuard");

        run.EndTurn();

        Assert.Equal("10,13", Trial.CellOf(sergeant));
    }

    [Fact]
    public void A_guard_looks_towards_a_lead_behind_a_locked_door_and_goes_back_to_his_round()
    {
        using var post = new Post(Unit("Grunt", 9, 4),
            Round("Hall", (0, 1), (6, 1)), Unit("LowGuard", 0, 1, more: "Unit: { patrolRoute: /Hall }"));
        var (guard, looks) = (post["LowGuard"], new List<float>());
        Door.doors.Living().Single().Lock();
        guard.events.onStartMove.Add(() => looks.Add(MathF.Round(guard.Transform.Forward.X)));
        guard.unit!.Note(At(9, 3), InvestigateTypes.Sound);
        guard.unit.BecomeSuspicious();

        post.EndTurn();

        Assert.Equal("6,1 Calm", StateOf(guard));
        Assert.Equal([1], looks);
    }

    [Theory]
    [InlineData("LowGuard", "Calm")]
    [InlineData("RuvirezAdavor", "Alert")]
    public void Who_lost_an_alien_behind_a_locked_door_goes_back_to_his_round(string kind, string state)
    {
        using var post = new Post(Unit("Grunt", 9, 4), Round("Hall", (0, 1), (6, 1)), Unit(kind, 0, 1, more: "Unit: { patrolRoute: /Hall }"));
        var guard = post[kind];
        Door.doors.Living().Single().Lock();
        guard.unit!.Note(At(9, 4), InvestigateTypes.EnemyPosition, post["Grunt"]);
        guard.unit.BecomeAlert();
        post.Rest();

        post.EndTurn();

        Assert.NotEqual(At(0, 1), guard.CurrentTile);
        for (var turn = 0; turn < 3; turn++)
            post.EndTurn();
        Assert.Equal(state, $"{guard.unit.alertState}");
    }

    [Fact]
    public void Who_cannot_get_to_where_he_lost_one_alien_still_looks_where_he_lost_another()
    {
        using var post = new Post(Unit("Grunt", 9, 4), Unit("Goliath", 8, 4), Unit("LowGuard", 0, 1));
        var guard = post["LowGuard"];
        Door.doors.Living().Single().Lock();
        guard.unit!.Note(At(3, 0), InvestigateTypes.EnemyPosition, post["Goliath"]);
        guard.unit.Note(At(9, 4), InvestigateTypes.EnemyPosition, post["Grunt"]);
        guard.unit.BecomeAlert();
        post.Rest();

        post.EndTurn();

        Assert.Equal("3,0 Alert", StateOf(guard));
    }

    [Theory]
    [InlineData("LowGuard")]
    [InlineData("RuvirezAdavor")]
    public void Who_is_held_for_a_turn_still_knows_where_he_lost_an_alien(string kind)
    {
        using var post = new Post(Unit("Grunt", 2, 3), Unit(kind, 5, 2, turn: 270));
        var (grunt, hunter) = (post["Grunt"], post[kind]);
        grunt.SetHealth(99);
        grunt.SetActionPoints(20);
        post.Walk(grunt, 2, 2);
        post.Walk(grunt, 0, 3);
        post.Do(grunt, DefaultActions.Instance.enterHidingSpot, Scenes.First<HidingSpot>()!);
        var lostAt = hunter.unit!.LastAlienTile;
        Assert.NotNull(lostAt);
        hunter.abilities!.AddAbility(ProvingGround.Template("abilities/disruptor/Snared"));

        post.EndTurn();

        Assert.Equal((At(5, 2), lostAt), (hunter.CurrentTile, hunter.unit.LastAlienTile));
    }

    /// <summary>What he hears behind the wall is nearer to him than the doorstep, over which his way there leads.</summary>
    [Fact]
    public void A_guard_who_stops_on_one_lead_on_his_way_to_another_does_not_stay_there()
    {
        using var run = Raid.Begin("Level_Outpost");
        var (guard, doorstep) = (Script.Named<Entity>("LowGuard"), At(2, 6));
        Outpost.Put(guard, 4, 6);
        guard.ap.max.Value = 2;
        guard.unit!.Note(doorstep, InvestigateTypes.BloodAndCorpses);
        guard.unit.Note(At(4, 7), InvestigateTypes.Sound);
        guard.unit.BecomeSuspicious();
        run.EndTurn();
        Assert.Equal(doorstep, guard.CurrentTile);

        guard.unit.Note(At(6, 5), InvestigateTypes.Sound);
        run.EndTurn();

        Assert.NotEqual(doorstep, guard.CurrentTile);
    }

    [Fact]
    public void A_guard_who_is_lured_from_his_post_stays_away_for_a_turn_and_then_looks_the_same_way_again()
    {
        using var post = new Post(Unit("Grunt", 9, 4), "Watch: { extends: props/Post, at: [3, 0, 1], turn: 90 }",
            Unit("LowGuard", 3, 1, turn: 90, "Unit: { patrolRoute: /Watch }"));
        post.EndTurn();
        post["LowGuard"].unit!.Note(At(2, 0), InvestigateTypes.Sound);
        post["LowGuard"].unit!.BecomeSuspicious();
        post.EndTurn();
        Assert.Equal("2,0 Calm", StateOf(post["LowGuard"]));

        post.Reload();
        post.EndTurn();

        Assert.Equal(("3,1 Calm", 90), (StateOf(post["LowGuard"]), MathF.Round(post["LowGuard"].Transform.Angles.Y)));
    }

    [Fact]
    public void A_guard_on_his_post_who_hears_something_behind_a_locked_door_looks_there_for_a_turn()
    {
        using var post = new Post(Unit("Grunt", 9, 4), "Watch: { extends: props/Post, at: [3, 0, 1], turn: 270 }",
            Unit("LowGuard", 3, 1, turn: 270, "Unit: { patrolRoute: /Watch }"));
        Door.doors.Living().Single().Lock();
        post["LowGuard"].unit!.Note(At(9, 3), InvestigateTypes.Sound);
        post["LowGuard"].unit!.BecomeSuspicious();

        post.EndTurn();
        Assert.InRange(post["LowGuard"].Transform.Forward.X, 0.5f, 1);

        post.EndTurn();
        Assert.Equal(270, MathF.Round(post["LowGuard"].Transform.Angles.Y));
    }

    /// <summary>
    /// The Matriarch in it is the last of her swarm, and can't strike whoever stands there. In the archive, locked doors keep him from
    /// his post.
    /// </summary>
    [Theory]
    [InlineData("Level_1_Mission01")]
    [InlineData("Level_Outpost")]
    [InlineData("Level_Archive")]
    public void A_guard_who_has_come_up_to_a_locker_goes_away_again(string level)
    {
        using var run = Raid.Begin(level);
        var matriarch = LifeformManager.Instance.Matriarch!;
        var guard = Raid.Garrison.Last(human => human.HasLabel("LowGuard") && human.unit!.patrolRoute.OrNone() is not { route.Count: > 1 });
        foreach (var other in Raid.Swarm.Concat(Raid.Garrison).Where(unit => unit != matriarch && unit != guard).ToList())
            other.Exile();
        var locker = Scenes.All<HidingSpot>().First(spot => !spot.vent.Alive());
        matriarch.movement.TeleportUnit(locker.ExternalTile!.Transform);
        run.LookRound();
        run.Orders.Hide(matriarch, locker);
        guard.movement.TeleportUnit(locker.ExternalTile.Transform);
        guard.unit!.BecomeAlert();
        Assert.True(matriarch.movement.IsHidingSpotExitObstructed);

        run.EndTurn();
        run.EndTurn();

        Assert.False(matriarch.movement.IsHidingSpotExitObstructed);
    }

    [Theory]
    [InlineData("Level_0_Training")]
    [InlineData("Level_1_Mission01")]
    [InlineData("Level_Outpost")]
    [InlineData("Level_Cableway")]
    [InlineData("Level_Archive")]
    [InlineData("Level_3_Reactor")]
    public void Nobody_has_his_only_place_before_a_locker(string level)
    {
        using var run = Raid.Begin(level);
        var doorsteps = Scenes.All<HidingSpot>().ConvertAll(spot => spot.ExternalTile);
        Assert.All(Raid.Garrison, human =>
        {
            if (human.unit!.patrolRoute.OrNone() is { route: [var post] })
                Assert.DoesNotContain(post.CurrentTile, doorsteps);
            if (human.unit.pointsOfInterest is [var work])
                Assert.DoesNotContain(work.Get<InteractionPoint>()!.InteractTile, doorsteps);
        });
    }

    /// <summary>The low wall of the mess covers a Grunt, and the way round it takes more than a turn.</summary>
    [Theory]
    [InlineData("HighGuard", "11 7 270", "6 4")]
    [InlineData("RuvirezAdavor", "15 2 270", "14 2")]
    [InlineData("LowGuard", "12 13 0", "13 13")]
    public void An_alarmed_guard_gets_at_an_alien_behind_a_low_wall_or_a_shut_door(string kind, string post, string place)
    {
        using var run = Raid.Begin("Level_3_Reactor");
        Raid.Garrison.ForEach(human => human.unit!.DisableAI());
        var (guard, grunt) = (Script.Named<Entity>(kind), Script.Named<Entity>("Grunt"));
        var victims = new List<Entity>();
        guard.events.onAttack.Add((_, victim) => victims.Add(victim));
        Outpost.Put(guard, post);
        Outpost.Put(grunt, place);
        guard.unit!.EnableAI();
        guard.unit.EntityEnteredVision(grunt);
        guard.unit.BecomeAlert();

        run.EndTurn();
        run.EndTurn();

        Assert.Contains(grunt, victims);
    }

    /// <summary>The door that his way leads through hides two others from him, who fill it.</summary>
    [Fact]
    public void A_guard_who_is_after_one_alien_shoots_whom_he_finds_behind_a_door()
    {
        using var run = Raid.Begin("Level_Outpost");
        var (guard, striker, disruptor) =
            (Script.Named<Entity>("LowGuard"), Script.Named<Entity>("Striker"), Script.Named<Entity>("Disruptor"));
        foreach (var other in Raid.Garrison.Concat(Raid.Swarm).Where(unit => unit != guard && unit != striker && unit != disruptor
            && !unit.HasLabel("Matriarch")))
            other.Exile();
        var victims = new List<Entity>();
        guard.events.onAttack.Add((_, victim) => victims.Add(victim));
        Outpost.Put(striker, "4 3");
        Outpost.Put(LifeformManager.Instance.Matriarch!, "3 3");
        Outpost.Put(disruptor, "8 1");
        Outpost.Put(guard, "4 4 127");
        guard.unit!.EntityEnteredVision(disruptor);
        guard.unit.BecomeAlert();

        run.EndTurn();

        Assert.Contains(victims, victim => victim != disruptor);
    }

    static string Round(string name, params (int X, int Y)[] stops) => $"{name}: {{ components: [PatrolRoute], children: ["
        + string.Join(", ", stops.Select(stop => $"Stop: {{ at: [{stop.X}, 0, {stop.Y}], components: [GridObject, PatrolPoint] }}")) + "] }";

    [Fact]
    public void A_guard_who_is_switched_off_in_his_turn_ends_it_and_plays_again_when_he_is_back()
    {
        using var post = new Post(Unit("Grunt", 9, 4), Unit("LowGuard", 0, 1, turn: 90));
        var guard = post["LowGuard"];
        var told = new List<string>();
        guard.events.onAIEnd.Add(() => told.Add("mind"));
        guard.events.onTurnEnd.Add(() => told.Add("turn"));
        guard.events.onReachTile.Add((_, tile) => guard.Object.SetActive(tile != At(2, 1)));
        guard.unit!.Note(At(4, 1), InvestigateTypes.Sound);
        guard.unit.BecomeSuspicious();
        post.EndTurn();
        Assert.Equal(["mind", "turn"], told);

        guard.Object.SetActive(true);
        post.Rest();
        post.EndTurn();
        Assert.Equal("4,1 Calm", StateOf(guard));
    }

    [Fact]
    public void A_guard_whom_a_lesson_holds_gets_his_own_mind_back_after_a_load()
    {
        using var post = new Post(Unit("Grunt", 9, 4), Unit("LowGuard", 0, 1, turn: 90));
        var own = post["LowGuard"].abilities!.Instances.Count;
        var template = Templates.Get("abilities/humans/minds/AiTutorial")!.Get<Ability>();
        var lesson = post["LowGuard"].abilities!.CreateAbility(template)!;
        lesson.Object.SiblingIndex = 0;
        lesson.Get<TutorialAI>()!.targetTile = At(9, 1);
        post.EndTurn();
        post.Reload();
        post.EndTurn();
        var guard = post["LowGuard"];
        Assert.Equal(("9,1 Calm", own + 1), (StateOf(guard), guard.abilities!.Instances.Count));
        Assert.IsType<GuardEntityAI>(guard.Below<EntityAI>());
    }

    public static TheoryData<string> Humans => ["LowGuard", "HighGuard", "ArmouredGuard", "StrikerGuard", "ControllerGuard",
        "Boss", "Civilian", "RuvirezAdavor", "VozazivAzar", "Zavizevuz"];

    [Theory]
    [MemberData(nameof(Humans))]
    public void Every_human_is_alarmed_by_an_alien_and_the_armed_attack_it(string kind)
    {
        using var post = new Post(Unit("Goliath", 2, 1), Unit(kind, 4, 1, turn: 90),
            "Exit: { extends: props/Exit, at: [9, 0, 0] }");
        var (human, turns) = (post[kind], 0);
        human.events.onAIEnd.Add(() => turns++);
        var hits = Hits(post, () =>
        {
            post.Turn(human, 270);
            post.EndTurn();
        });
        Assert.Equal((1, true), (turns, StateOf(human).EndsWith("Alert", StringComparison.Ordinal)));
        Assert.Equal(kind is not ("Civilian" or "VozazivAzar" or "Zavizevuz"), hits > 0);
    }
}
