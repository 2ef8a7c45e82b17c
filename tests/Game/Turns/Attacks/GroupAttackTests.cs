using Game;
using QUON.Utils;
using Tarnwick;

/// <summary>Played by the mouse on the battle's own screen, against a guard who stands in the swarm's room.</summary>
public sealed class GroupAttackTests : IDisposable
{
    readonly TestRun run = new("Level_Outpost");
    readonly GroupAttack group = GroupAttack.Instance;
    readonly List<Entity> aliens = LifeformManager.Instance.AlienCharacterEntities;
    readonly Entity guard = LifeformManager.Instance.HumanEntities[0];

    public GroupAttackTests()
    {
        run.MakeHumansDummies();
        (Entity, int, int)[] places =
            [(guard, 4, 2), (aliens[0], 3, 2), (aliens[1], 7, 2), (aliens[2], 3, 0), (aliens[3], 0, 1)];
        foreach (var (unit, x, y) in places)
        {
            unit.Transform.Position = At(x, y).Transform.Position;
            unit.UpdateGridObjects();
        }
        guard.SetHealth(99);
        EntityVision.UpdateAllVision(_ => true);
        FogOfWarManager.Instance!.Recalculate(revealAll: true);
        run.Click(Switch);
    }

    public void Dispose() => run.Dispose();

    Toggle Switch => group.groupAttackToggle!;

    /// <summary>Which of its controls the player sees.</summary>
    (bool Switch, bool Strike, bool EndTurn) Shown =>
        (Switch.Object.Active, group.executionButton!.Active, group.endTurnButton!.Object.Active);

    void Select(Entity alien)
    {
        LookAtPointCam.Instance.LookAtPoint = alien.Transform.Position;
        run.Frames(1);
        run.Click(alien);
        run.Seconds(0.3f);
        Assert.Equal(alien.Object, FindInteractableObjects.Instance.Selectable);
    }

    /// <summary>Two clicks, between which the mouse stays where it is.</summary>
    void Order(Entity alien, Component target)
    {
        Select(alien);
        run.Click(target);
        run.Seconds(0.3f);
        run.Press(Key.MouseLeft);
        run.Seconds(0.3f);
    }

    [Theory]
    [InlineData(270, Unit.AlertState.Alert)]
    [InlineData(90, Unit.AlertState.Calm)]
    public void The_way_of_an_order_warns_like_the_way_that_was_shown_before(float gaze, Unit.AlertState warning)
    {
        guard.Transform.Rotation = Maths.Yaw(gaze);
        run.LookRound();
        Select(aliens[3]);
        run.Click(At(1, 1));
        Assert.Equal(warning, PathPrediction.Instance.Warning);

        run.Press(Key.MouseLeft);
        run.Seconds(0.3f);
        Assert.All(ObjectPool.GetSpawned(DefaultPrefabs.Instance.TileLine!.Object),
            line => Assert.Equal(DefaultPrefabs.Instance.lineSprites[warning], line.Get<TileEffects>()!.tileSelect!.Sprite));
    }

    [Fact]
    public void A_door_that_is_pointed_at_leaves_no_way_to_anywhere_else_on_the_floor()
    {
        var alien = aliens[3];
        alien.Transform.Position = At(3, 3).Transform.Position;
        alien.UpdateGridObjects();
        Select(alien);
        run.PointAt(At(1, 2).Object);
        Assert.NotEmpty(ObjectPool.GetSpawned(DefaultPrefabs.Instance.TileLine!.Object));

        run.PointAt(At(3, 3).linkedDoor!.Object);
        Assert.Empty(ObjectPool.GetSpawned(DefaultPrefabs.Instance.TileLine!.Object));
    }

    [Fact]
    public void Three_aliens_keep_their_orders_then_gather_and_strike_together()
    {
        var (three, blows) = (aliens[..3], new List<double>());
        var places = three.ConvertAll(alien => alien.CurrentTile);
        GlobalEventsManager.Instance.onPreEntityAttacked.Add((_, _, _) => blows.Add(Time.Now));
        three.ForEach(alien => Order(alien, guard));
        Assert.Equal(three, group.commandedEntities);
        Assert.Equal(places, three.ConvertAll(alien => alien.CurrentTile));
        Assert.Equal((true, true, false), Shown);
        Assert.False(TurnManager.IsSomeoneDoingSomething);

        run.Click(group.executionButton!.Below<GroupAttackButton>()!);
        Assert.Equal((false, false, false), Shown);
        for (var frames = 600; frames > 0 && !Shown.Switch; frames--)
        {
            Assert.True(TurnManager.IsSomeoneDoingSomething);
            run.Frames(1);
        }

        Assert.Equal(3, blows.Count);
        Assert.InRange(blows[^1] - blows[0], 0, 0.05);
        Assert.InRange(Time.Now - blows[0], 0, 2.5);
        Assert.All(three, alien => Assert.False(alien.HasAA));
        Assert.InRange(guard.health.data.Value, 0, 99 - three.Sum(alien => alien.MainAttack!.Damage));
        Assert.Equal((true, false, true), Shown);
        Assert.Empty(group.commandedEntities);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_further_order_takes_the_place_of_the_first(bool strikesInTheEnd)
    {
        var (alien, blows) = (aliens[0], 0);
        GlobalEventsManager.Instance.onEntityAttacked.Add((_, _) => blows++);
        foreach (var isStrike in (bool[])[!strikesInTheEnd, strikesInTheEnd])
            Order(alien, isStrike ? guard : At(2, 1));
        Assert.Equal([alien], group.commandedEntities);

        run.Press(Key.Space);
        run.Until(() => Shown.Switch, seconds: 20);
        Assert.Equal((strikesInTheEnd ? 1 : 0, strikesInTheEnd ? At(3, 2) : At(2, 1)), (blows, alien.CurrentTile));
        Assert.False(TurnManager.IsSomeoneDoingSomething);
    }

    [Fact]
    public void Who_hides_in_a_vent_is_ordered_like_any_other_and_comes_out_to_strike()
    {
        var vent = Scenes.All<HidingSpot>().Find(spot => spot.ExternalTile == At(8, 1))!;
        run.Click(Switch);
        aliens[1].SetActionPoints(12);
        run.Orders.Hide(aliens[1], vent);
        run.Click(Switch);
        var strikers = new List<Entity>();
        GlobalEventsManager.Instance.onEntityAttacked.Add((attacker, _) => strikers.Add(attacker));
        Order(aliens[0], guard);

        run.PointAt(vent.Object);
        run.Confirm(guard.Object);
        run.Seconds(0.3f);
        Assert.Equal(aliens[..2], group.commandedEntities);

        run.Press(Key.Space);
        run.Until(() => Shown.Switch, seconds: 20);
        Assert.Equal(aliens[..2].ToHashSet(), strikers.ToHashSet());
        Assert.Null(aliens[1].hidingSpot);
    }

    [Theory]
    [InlineData("out of hiding", 7)]
    [InlineData("not at all, since he bars the way out", 8)]
    public void Whoever_has_struck_is_no_longer_of_the_group(string _, int x)
    {
        run.Click(Switch);
        run.Orders.Hide(aliens[1], Scenes.All<HidingSpot>().Find(spot => spot.ExternalTile == At(8, 1))!);
        run.Click(Switch);
        guard.Transform.Position = At(x, 1).Transform.Position;
        guard.UpdateGridObjects();

        aliens[1].Run(aliens[1].actions!.DoAction(DefaultActions.Instance.attack, guard.Object));
        run.Until(() => !TurnManager.IsSomeoneDoingSomething);

        Assert.Empty(group.commandedEntities);
    }

    [Fact]
    public void An_order_stays_when_its_unit_is_chosen_by_key_and_the_next_unit_needs_two_clicks_as_well()
    {
        Order(aliens[0], guard);
        while (FindInteractableObjects.Instance.Selectable != aliens[0].Object)
            run.Press(Key.Tab);
        run.Seconds(0.5f);
        Assert.Equal([aliens[0]], group.commandedEntities);

        while (FindInteractableObjects.Instance.Selectable != aliens[1].Object)
            run.Press(Key.Tab);
        run.Click(guard);
        run.Seconds(0.5f);
        Assert.Equal([aliens[0]], group.commandedEntities);
        run.Click(guard);
        run.Seconds(0.5f);
        Assert.Equal(aliens[..2], group.commandedEntities);
        Assert.All(aliens[..2], alien => Assert.IsType<Game.Actions.Attack>(alien.actions!.action));
    }

    [Fact]
    public void The_view_stays_where_the_player_moved_it_when_the_mode_is_switched()
    {
        Select(aliens[1]);
        run.Seconds(1);
        LookAtPointCam.Instance.LookAtPoint = guard.Transform.Position;
        run.Frames(1);
        var point = LookAtPointCam.Instance.LookAtPoint;
        run.Click(Switch);
        run.Seconds(1);
        Assert.Equal(point, LookAtPointCam.Instance.LookAtPoint);
    }

    [Fact]
    public void Who_holds_an_order_crouches_until_it_is_taken_back()
    {
        string Poses()
        {
            run.Seconds(1.5f);
            return string.Join(' ', aliens[..4].Select(alien => alien.AniController!.AnimatorComponent!.StateOf().Name));
        }
        Order(aliens[1], guard);
        Order(aliens[3], At(1, 1));
        Assert.Equal("Idle Crouch Idle Crouch", Poses());
        run.Click(Switch);
        Assert.Equal("Idle Idle Idle Idle", Poses());
    }

    [Fact]
    public void A_guard_who_falls_at_the_first_blow_dies_once_and_holds_up_nobody()
    {
        var (deaths, zoom) = (0, LookAtPointCam.Instance.TargetZoom);
        GlobalEventsManager.Instance.onEntityDeath.Add(_ => deaths++);
        guard.SetHealth(1);
        aliens[..3].ForEach(alien => Order(alien, guard));
        run.Press(Key.Space);
        run.Until(() => Shown.Switch && !TurnManager.IsSomeoneDoingSomething, seconds: 10);
        run.Seconds(1.1f);
        Assert.Equal((1, zoom), (deaths, LookAtPointCam.Instance.TargetZoom));
    }

    [Fact]
    public void The_switch_comes_back_in_a_lesson_too()
    {
        Order(aliens[3], At(1, 1));
        PlayerState.Instance.isTutorialComplete = false;
        new SceneObject("Lesson").Add<BattleTutorial>();
        run.Press(Key.Space);
        Assert.Equal((true, false), (Lesson.IsUnderWay, Shown.Switch));
        run.Until(() => Shown.Switch);
    }

    [Fact]
    public void A_blow_waits_for_one_who_only_walks_and_the_key_sets_both_off()
    {
        Tile? walkerAtBlow = null;
        GlobalEventsManager.Instance.onPreEntityAttacked.Add((_, _, _) => walkerAtBlow = aliens[3].CurrentTile);
        Order(aliens[0], guard);
        Order(aliens[3], At(2, 2));
        run.Press(Key.Space);
        run.Until(() => walkerAtBlow.Alive());
        Assert.Equal(At(2, 2), walkerAtBlow);
    }

    [Theory]
    [InlineData("switched off", false)]
    [InlineData("called off", true)]
    public void Orders_are_taken_back_for_nothing_and_new_ones_can_be_given(string how, bool staysOn)
    {
        Order(aliens[1], guard);
        Order(aliens[3], At(1, 1));
        run.Click(how == "switched off" ? Switch : group.executionButton!.Below<GroupAttackCancelButton>()!);
        run.Frames(2);

        Assert.Equal((true, false, true), Shown);
        Assert.Empty(group.commandedEntities);
        Assert.False(TurnManager.IsSomeoneGroupAttacking);
        Assert.All(aliens, alien => Assert.Equal((alien.ap.max.Value, staysOn, false),
            (alien.ap.data.Value, alien.isGroupAttacking, alien.abilities!.HasAbility(group.GAState!))));

        Order(aliens[3], At(1, 1));
        run.Seconds(1);
        Assert.Equal((staysOn, !staysOn), (Shown.Strike, aliens[3].CurrentTile == At(1, 1)));
    }

    [Fact]
    public void The_places_of_a_plan_that_is_called_off_are_shown_as_free_again()
    {
        Order(aliens[3], At(1, 1));
        Select(aliens[2]);
        Assert.DoesNotContain("1,1", Pointing.Area("Move Area"));

        run.Click(group.executionButton!.Below<GroupAttackCancelButton>()!);
        Assert.Contains("1,1", Pointing.Area("Move Area"));
    }

    [Theory]
    [InlineData("its end is pointed at")]
    [InlineData("its unit dies")]
    public void The_turn_can_be_ended_again_when_the_last_order_has_gone(string how)
    {
        Order(aliens[3], At(1, 1));
        run.Press(Key.Enter);
        Assert.True(TurnManager.Instance.waitsForPlayer);
        if (how == "its unit dies")
            aliens[3].health.data.Value = 0;
        else
        {
            Select(aliens[3]);
            run.Click(At(1, 1));
        }
        run.Until(() => !TurnManager.IsSomeoneDoingSomething, seconds: 10);
        run.Frames(2);
        Assert.Equal((true, false, true), Shown);
        run.Press(Key.Enter);
        run.Until(() => TurnManager.Instance.turnsPassed == 1);
    }

    [Fact]
    public void One_alien_is_no_group_and_a_newcomer_joins_the_mode_that_is_on()
    {
        aliens[1..].ForEach(alien => alien.health.data.Value = 0);
        run.Until(() => !TurnManager.IsSomeoneDoingSomething, seconds: 20);
        run.Frames(2);
        run.Click(Switch);
        Assert.Equal((false, false, 0.1f), (Switch.IsOn, Switch.IsUsable, group.groupAttackToggleCanvasGroup!.Alpha));

        var second = Hatch(1, 1);
        Assert.Equal((true, 1, false), (Switch.IsUsable, group.groupAttackToggleCanvasGroup.Alpha, second.isGroupAttacking));
        run.Click(Switch);
        Assert.True(Hatch(2, 1).isGroupAttacking);

        Entity Hatch(int x, int y)
        {
            var grunt = Templates.Get("units/Grunt")!.Copy(At(x, y).Transform.Position, Quaternion.Identity).Get<Entity>()!;
            run.Frames(2);
            grunt.OnSpawn();
            run.Frames(2);
            return grunt;
        }
    }

    [Fact]
    public void The_keys_still_move_the_camera_after_a_click_on_the_switch()
    {
        run.Point(new(640, 360));
        var before = LookAtPointCam.Instance.LookAtPoint;
        Signals.Press(Key.W);
        run.Seconds(0.2f);
        Assert.True(Vector3.Distance(before, LookAtPointCam.Instance.LookAtPoint) > 1);
    }
}
