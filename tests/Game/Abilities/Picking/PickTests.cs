using Game;
using Game.Abilities;
using Game.Abilities.Effects;
using Tarnwick;
using static ProvingGround;

public sealed class PickTests : IDisposable
{
    readonly ProvingGround ground = new();
    readonly Entity grunt;
    readonly Ability lure;

    public PickTests()
    {
        grunt = ground.Place("Grunt", 2, 2);
        lure = grunt.abilities!.GetFirstAbilityInstance("Lure")!;
        Taps.Select(grunt.Object);
    }

    public void Dispose() => ground.Dispose();

    static FindInteractableObjects Taps => FindInteractableObjects.Instance;
    static TileHighlightPlayer Highlight => TileHighlightPlayer.Instance!;
    static float CrosshairAlpha => Scenes.All<WorldCrosshair>().Single().Below<SpriteRenderer>()!.Tint.A;

    static string Zone => string.Join(' ', Pointing.Area("AOE Range"));

    void Begin(Ability ability)
    {
        ability.Run(ability.Begin());
        ground.Run.Frames(1);
    }

    void Point(Component thing)
    {
        Taps.HoverEnter(thing.Object);
        ground.Run.Frames(1);
    }

    void Pick(Component thing)
    {
        Point(thing);
        Taps.Click(thing.Object);
        Taps.ResetSelections();
        ground.Run.Frames(1);
    }

    [Fact]
    public void A_first_click_aims_and_a_second_uses_it_also_on_the_tile_under_a_unit()
    {
        ground.Dummy("Grunt", 5, 2);
        ground.Run.Seconds(2);
        Begin(lure);
        Assert.True(Highlight.isRangeAreaActive && !Highlight.isMoveAreaActive);

        Click();
        Assert.Equal(("5,2", "5,2", 0.85f, 6), (Pointing.Crosshair, Zone, CrosshairAlpha, grunt.ap.data.Value));
        Click();
        ground.Settle();

        Assert.Equal((5, 2, At(5, 2).Object), (grunt.ap.data.Value, lure.currentCooldown, lure.pickTarget!.targetGO));
        Assert.True(Highlight.isMoveAreaActive);

        void Click()
        {
            var seen = Camera.Main!.ToScreen(At(5, 2).Transform.Position);
            ground.Run.Click(new Vector2(seen.X, seen.Y));
            ground.Run.Seconds(0.3f);
        }
    }

    static bool IsTold(string words) => InfoNotificationManager.Instance!.notificationAreaParent!.AllBelow<Label>()
        .Exists(note => note.Text.StartsWith(LocaliseUtil.TextOrTerm(words)));

    /// <summary>Whoever aims has a Grunt beside him, and a wall two tiles behind that one.</summary>
    [Theory]
    [InlineData("Grunt", "Lure", 2, 3, "Out of range")]
    [InlineData("Grunt", "Lure", 11, 3, "It has to see that place")]
    [InlineData("Disruptor", "Acid", 8, 1, "Nothing there that it works on")]
    [InlineData("Matriarch", "abl_active_spawnGrunt", 9, 3, "Grunt stands in the way")]
    public void What_cannot_be_aimed_at_is_refused_for_the_reason_that_holds(string type, string name, int x, int y, string reason)
    {
        Biomass = 9;
        var user = ground.Place(type, 8, 3);
        ground.Place("Grunt", 9, 3);
        Taps.Select(user.Object);
        Begin(user.abilities!.GetFirstAbilityInstance(name)!);
        Point(At(x, y));
        Assert.True(IsTold(reason));
    }

    [Theory]
    [InlineData(Game.Unit.AlertState.Calm, true)]
    [InlineData(Game.Unit.AlertState.Alert, false)]
    public void An_ability_that_finds_nobody_to_aim_at_says_so_at_once(Game.Unit.AlertState state, bool isTold)
    {
        var disruptor = ground.Place("Disruptor", 2, 3);
        ground.Dummy("LowGuard", 4, 3, facing: 90).unit!.SetAlertState(state, allowInterrupt: false);
        Taps.Select(disruptor.Object);
        Begin(disruptor.abilities!.GetFirstAbilityInstance("Forget")!);
        Assert.Equal(isTold, IsTold("ui/battle/nothing_to_aim_at"));
    }

    /// <summary>The second time they leave him a gap a little wider than his gaze, halfway between two corners.</summary>
    [Theory]
    [InlineData(true, 3, 2, 7, 2, 5, 0, 5, 4)]
    [InlineData(false, 4, 4, 2, 1, 6, 0, 8, 3)]
    public void Nobody_forgets_the_swarm_while_it_is_all_round_him(bool isAllRound, int x, int y, params int[] others)
    {
        var (disruptor, guard) = (ground.Place("Disruptor", x, y), ground.Dummy("LowGuard", 5, 2));
        foreach (var place in others.Chunk(2))
            ground.Place("Grunt", place[0], place[1]);
        guard.unit!.BecomeAlert();
        Taps.Select(disruptor.Object);
        Begin(disruptor.abilities!.GetFirstAbilityInstance("Forget")!);
        Point(guard);
        Assert.Equal(isAllRound, IsTold("ui/abilities/all_round"));
    }

    [Theory]
    [InlineData(12, "It sees nothing in range")]
    [InlineData(4, "Nothing in range")]
    public void Whoever_would_be_in_range_but_for_a_wall_has_to_be_seen(int x, string reason)
    {
        var striker = ground.Place("Striker", 10, 3);
        ground.Dummy("LowGuard", x, 3);
        Taps.Select(striker.Object);
        Begin(striker.abilities!.GetFirstAbilityInstance("Pounce")!);
        Assert.True(IsTold(reason));
    }

    [Fact]
    public void Whoever_is_marked_while_a_lure_is_aimed_and_stands_within_its_outline_will_hear_it()
    {
        List<Entity> guards = [ground.Dummy("LowGuard", 8, 2), ground.Dummy("LowGuard", 9, 1)], heard = [];
        guards.ForEach(guard => guard.events.onSoundHeard.Add((_, _, _) => heard.Add(guard)));
        List<Entity> Marked() => guards.FindAll(guard => guard.uiInfo!.uiParent!.noiseSign!.Active);
        Begin(lure);
        Point(At(6, 2));
        ground.Run.Seconds(0.2f);
        var (marked, area) = (Marked(), Pointing.Area("Noise Area").ToList());
        var outlined = guards.FindAll(guard => area.Contains($"{guard.Transform.Position.X:0},{guard.Transform.Position.Z:0}"));

        Pick(At(6, 2));
        ground.Settle();

        Assert.Equal([heard, heard], [marked, outlined]);
        Assert.Single(marked);
        Assert.Empty(Marked());
    }

    [Fact]
    public void Where_nobody_would_hear_a_lure_that_is_said_at_the_first_click()
    {
        ground.Dummy("LowGuard", 9, 2);
        Begin(lure);
        foreach (var (x, isHeard) in ((int, bool)[])[(4, false), (7, true), (4, false)])
        {
            Point(At(x, 2));
            ground.Run.Seconds(0.2f);
            Assert.Equal(!isHeard, IsTold("Nobody in sight hears it there"));
        }
    }

    [Fact]
    public void Out_of_range_the_crosshair_is_pale_and_stays_at_the_rim_and_the_place_itself_is_marked()
    {
        Begin(lure);
        Point(At(10, 2));
        Assert.Equal(("7,2", 0.65f), (Pointing.Crosshair, CrosshairAlpha));
        Assert.Equal((true, true), (IsMarked(), IsTold("Out of range")));

        Point(At(5, 2));
        ground.Run.Frames(1);
        Assert.Equal((false, false), (IsMarked(), IsTold("Out of range")));

        static bool IsMarked() => At(10, 2).tileEffects.tileSelect!.Object.Active;
    }

    [Theory]
    [InlineData(7, 2, "7,1 7,2 7,3 8,1 8,2 8,3")]
    [InlineData(6, 1, "5,0 5,1 6,0 6,1 7,0 7,1")]
    public void A_slam_shows_the_side_that_is_pointed_at(int x, int y, string zone)
    {
        var goliath = ground.Place("Goliath", 6, 2);
        Taps.Select(goliath.Object);

        Begin(goliath.abilities!.GetFirstAbilityInstance("Slam")!);
        Point(At(x, y));

        Assert.Equal(zone, Zone);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_spore_shows_that_it_holds_whoever_opens_the_door_before_it(bool isLocked)
    {
        var disruptor = ground.Place("Disruptor", 13, 2);
        Door.doors.Living().Find(static door => MathF.Round(door.DoorMiddle.Z) == 2)!.isLocked = isLocked;
        Biomass = 9;
        Taps.Select(disruptor.Object);

        Begin(disruptor.abilities!.GetFirstAbilityInstance("LaySpore")!);
        Point(At(11, 2));

        Assert.Contains("11,2", Zone);
        Assert.Equal(!isLocked, Zone.Contains("10,2"));
    }

    /// <summary>It holds him too who shuts in whoever has laid it.</summary>
    [Fact]
    public void A_spore_that_is_laid_out_of_a_locker_also_shows_the_place_before_its_door()
    {
        var locker = Scenes.All<HidingSpot>().First(static spot => spot.hidingSpotType == HidingSpotType.Locker && spot.ExternalTile!.InRoom);
        var front = locker.ExternalTile!;
        var disruptor = ground.Place("Disruptor", (int)MathF.Round(front.Transform.Position.X), (int)MathF.Round(front.Transform.Position.Z));
        new DirectOrders(ground.Run).Hide(disruptor, locker);
        disruptor.SetActionPoints(9);
        Biomass = 9;
        Taps.Select(disruptor.Object);
        var lay = disruptor.abilities!.GetFirstAbilityInstance("LaySpore")!;

        Begin(lay);
        Point(lay.activatedAbilityConfig.pickConfig.Targets(disruptor, disruptor.Transform).ConvertAll(static place => place.Get<Tile>()!)
            .Find(place => place != front && Vector3.Distance(place.Transform.Position, front.Transform.Position) < 1.5f)!);

        Assert.Contains(Trial.CellOf(front), Zone);
    }

    [Fact]
    public void A_slam_is_aimed_at_a_guard_by_a_click_on_his_body()
    {
        var (goliath, guard) = (ground.Place("Goliath", 6, 2), ground.Dummy("LowGuard", 7, 2));
        Taps.Select(goliath.Object);

        Begin(goliath.abilities!.GetFirstAbilityInstance("Slam")!);
        Point(guard);
        Assert.Equal("7,1 7,2 7,3 8,1 8,2 8,3", Zone);
        Pick(guard);
        ground.Settle();

        Assert.True(guard.health.data.Value < guard.health.max.Value);
    }

    [Fact]
    public void Clicks_on_oneself_while_an_ability_is_aimed_leave_one_selected()
    {
        Biomass = 9;
        var disruptor = ground.Place("Disruptor", 5, 2);
        ground.Dummy("LowGuard", 7, 2);
        ground.Run.Seconds(2);
        Taps.Select(disruptor.Object);
        Begin(disruptor.abilities!.GetFirstAbilityInstance("Acid")!);
        for (var click = 0; click < 2; click++)
            ground.Run.Click(disruptor);

        Assert.Equal(disruptor.Object, Taps.Selectable);
    }

    [Theory]
    [InlineData("the right button")]
    [InlineData("a click out of range")]
    [InlineData("deselecting")]
    [InlineData("cancelling")]
    [InlineData("switching it off")]
    [InlineData("taking it away")]
    public void Nothing_is_paid_and_nothing_is_left_of_a_pick_that_is_ended_by(string how)
    {
        var (layers, ends) = (Taps.ActiveLayers, 0);
        grunt.events.onAbilityFinish.Add((_, _, _) => ends++);
        Begin(lure);
        Point(At(4, 3));
        Assert.NotEqual(layers, Taps.ActiveLayers);

        Action end = how switch
        {
            "the right button" => () => ground.Run.Press(Key.MouseRight),
            "a click out of range" => () => Pick(At(10, 2)),
            "deselecting" => () => Taps.Deselect(grunt.Object),
            "cancelling" => lure.Cancel,
            "switching it off" => () => lure.enabled = false,
            _ => () => grunt.abilities!.RemoveAbilityInstance(lure),
        };
        end();
        ground.Run.Frames(2);

        Assert.Equal((6, 1, layers), (grunt.ap.data.Value, ends, Taps.ActiveLayers));
        Assert.Equal(("", "", ""), (Pointing.Crosshair, Zone, Pointing.Sounds));
        Assert.False(lure.isPicking || Highlight.isRangeAreaActive || TurnManager.IsSomeoneDoingSomething);
    }

    [Fact]
    public void Pulling_the_view_to_a_far_target_does_not_end_the_pick()
    {
        Begin(lure);
        ground.Run.Drag(new(600, 400), by: new(-80, 0));
        ground.Run.Frames(2);
        Assert.True(lure.isPicking);

        ground.Run.Press(Key.MouseRight);
        ground.Run.Frames(2);
        Assert.False(lure.isPicking);
    }

    [Fact]
    public void Who_can_be_picked_is_outlined_and_marks_point_away_from_the_user()
    {
        var guard = ground.Dummy("LowGuard", 3, 2);
        var (ability, heard) = Probe.Give(grunt, it =>
        {
            var config = it.activatedAbilityConfig;
            (config.pickMode, config.pickConfig.radius) = (ActivatedAbilityConfig.PickMode.Manual, 1);
            config.pickConfig.targetConfig.targetTypes =
                TargetConfig.EffectTargetTypes.Enemy | TargetConfig.EffectTargetTypes.EmptyTile;
            config.pickEffectSettings.pickEffect = PickEffectSettings.PickEffect.RotateTileSprite;
            config.pickEffectSettings.highlightTileColour = new(1, 0, 0);
        }, probe => (probe.word, probe.aoeConfig.origin) = ("act", TargetType.CursorTile));
        Begin(ability);
        var (ahead, left) = (At(2, 3).tileEffects.tileSelect!, At(1, 2).tileEffects.tileSelect!);

        Assert.Equal((new(1, 0, 0), Colour.White), (ahead.Tint, left.Tint));
        Assert.Equal(-1, left.Transform.Up.X, 0.01f);
        Assert.Contains(Highlight.RangeAreaOverrideColour, guard.uiInfo!.highlight!.overrideColours);
        Pick(guard);

        Assert.Equal(["act", "end"], heard);
        Assert.False(ahead.Object.Active);
        Assert.Empty(guard.uiInfo.highlight.overrideColours);
    }

    [Theory]
    [InlineData(4, "2,0", 1)]
    [InlineData(1, "3,1", 0)]
    public void Nobody_can_be_pounced_on_who_stands_behind_a_longer_way_than_the_run_lasts(int wall, string cell, int attacksLeft)
    {
        var (striker, guard) = (ground.Place("Striker", 2, 0), ground.Dummy("LowGuard", 4, 0));
        for (var y = 0; y < wall; y++)
            ground.Place("Grunt", 3, y);
        Taps.Select(striker.Object);
        Begin(striker.abilities!.GetFirstAbilityInstance("Pounce")!);
        Pick(guard);
        ground.Settle();

        Assert.Equal((cell, attacksLeft), (Trial.CellOf(striker), striker.attackActions.data.Value));
        Assert.Equal(attacksLeft > 0, IsTold("ui/battle/no_short_way"));
    }

    [Fact]
    public void Where_a_Grunt_can_hatch_is_seen_also_under_a_guards_gaze()
    {
        Biomass = 9;
        var matriarch = ground.Place("Matriarch", 5, 2);
        Taps.Select(matriarch.Object);
        Begin(matriarch.abilities!.GetFirstAbilityInstance("abl_active_spawnGrunt")!);

        var mark = At(5, 3).tileEffects.tileSelect!;
        Assert.InRange(mark.Transform.Position.Y, Templates.Get("marks/Watched")!.Transform.Position.Y + 0.005f, 0.1f);
        Assert.Equal(1, mark.Tint.A);
    }

    [Theory]
    [InlineData("nothing", 5, 2)]
    [InlineData("the ability", 5, 3)]
    [InlineData("the order", 2, 6)]
    public void In_a_group_attack_it_is_aimed_from_the_end_of_the_order_and_waits_for_it(string calledBack, int x, int points)
    {
        FogOfWarManager.Instance!.Recalculate(revealAll: true);
        GroupAttack.Instance.ToggleGroupAttack(true);
        Arena.Tell(grunt, DefaultActions.Instance.move, At(5, 2).Object);
        Taps.Select(grunt.Object);
        ground.Run.Frames(2);

        Begin(lure);
        Pick(At(10, 2));
        Assert.Equal((3, 6), (lure.targets.Count, grunt.ap.data.Value));
        if (calledBack == "the ability")
            Point(At(10, 2));
        if (calledBack == "the order")
            grunt.actions!.action!.Withdraw();
        grunt.Run(grunt.actions!.OnActionExecute());
        ground.Run.Seconds(4);

        Assert.Equal((At(x, 2), points), (grunt.CurrentTile, grunt.ap.data.Value));
        Assert.Empty(lure.targets);
    }

    [Fact]
    public void Holding_a_button_shows_the_area_in_place_of_where_the_unit_can_go()
    {
        var wait = grunt.abilities!.GetFirstAbilityInstance("abl_active_swmOverwatch")!;
        wait.Get<AoERangeEffect>()!.aoeConfig.radius = 1;

        wait.OnPreview();
        Assert.Equal(("1,2 2,1 2,2 2,3 3,2", false), (Zone, Highlight.isMoveAreaActive));
        wait.OnEndPreview();

        Assert.Equal(("", true), (Zone, Highlight.isMoveAreaActive));
    }
}
