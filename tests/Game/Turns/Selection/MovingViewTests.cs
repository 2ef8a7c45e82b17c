using Game;
using Tarnwick;

/// <summary>What lies under the pointer between two clicks, in a mission with its own camera.</summary>
public sealed class MovingViewTests
{
    [Fact]
    public void Who_moves_the_view_clicks_on_what_he_sees_then()
    {
        using var run = Raid.Begin("Level_Outpost");
        var (unit, goal, pixel) = Point(run);
        Signals.Press(Key.W);
        run.Seconds(0.2f);
        Signals.Release(Key.W);
        run.Seconds(0.5f);
        run.Click(pixel);
        Assert.NotEqual(goal.Object, FindInteractableObjects.Instance.Interactable);
        Assert.False(unit.movement.IsMoving);
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(0, 1)]
    [InlineData(-1, 0)]
    public void The_floor_keeps_still_for_a_quick_click_on_the_next_tile(int x, int y)
    {
        using var run = Raid.Begin("Level_Outpost");
        var (_, goal, _) = Point(run);
        var other = At((int)goal.Transform.Position.X + x, (int)goal.Transform.Position.Z + y);
        var pixel = Camera.Main!.ToScreen(other.Transform.Position).AsVector2();
        run.Seconds(0.26f);
        run.Click(pixel);
        Assert.Equal(other.Object, FindInteractableObjects.Instance.Interactable);
    }

    /// <summary>Whoever has evolved has other buttons, and fewer.</summary>
    [Fact]
    public void Who_lets_go_of_a_button_that_has_done_its_work_clicks_on_nothing_behind_it()
    {
        using var run = Raid.Begin("Level_Outpost");
        run.MakeHumansDummies();
        BiomassManager.Instance.globalBiomass.Value = 99;
        var (grunt, taps) = (Raid.Swarm.Find(alien => alien.identifier == "Grunt")!, FindInteractableObjects.Instance);
        grunt.movement.TeleportUnit(At(14, 6).Transform);
        taps.Select(grunt.Object);
        run.Seconds(2);

        run.Point(Hand.MiddleOf(HUD.Instance!.abilityBar!.Buttons.Find(button => button.Ability.OrNone()?.abilityGroup == "Transform")!));
        Signals.Press(Key.MouseLeft);
        run.Until(() => FindInteractableObjects.SelectedUnit.OrNone()?.identifier == "Disruptor" && taps.Under(Camera.Main!.RayAt(Input.Pointer)).Alive());
        run.Seconds(1);
        Assert.False(Interface.IsPointerOver);
        Signals.Release(Key.MouseLeft);
        run.Seconds(0.5f);

        Assert.Null(taps.Interactable);
    }

    [Fact]
    public void A_click_on_the_points_that_a_way_leaves_means_the_floor_behind_them()
    {
        using var run = Raid.Begin("Level_Outpost");
        var (unit, goal, _) = Point(run);
        run.Seconds(0.5f);
        var pixel = Hand.PlaceOf(goal.AllBelow<FloorSign>().Single());
        var behind = Grid.Instance.GetGridObject<Tile>(Camera.Main!.RayAt(pixel).AtHeight(0)!.Value)!;
        Assert.NotEqual(goal, behind);

        run.Click(pixel);
        Assert.Equal((behind.Object, false), (FindInteractableObjects.Instance.Interactable, unit.movement.IsMoving));
    }

    [Theory]
    [InlineData("chooses an alien")]
    [InlineData("chooses an alien at the picture's edge")]
    [InlineData("aims an ability")]
    [InlineData("goes on to the next alien")]
    [InlineData("lets an alien evolve")]
    public void The_floor_keeps_still_for_who(string does)
    {
        using var run = Raid.Begin("Level_Outpost");
        var alien = Raid.Swarm.Find(unit => unit.HasLabel("Grunt"))!;
        var evolve = alien.abilities!.CreateAbility(ProvingGround.Template("abilities/Transform To Striker"))!;
        var chooses = does.StartsWith("chooses");
        if (!chooses)
            run.PointAt(alien.Object);
        run.Seconds(1);
        // The alien isn't in the picture's middle.
        LookAtPointCam.Instance.LookAtPoint = alien.Transform.Position + new Vector3(1, 0, does.EndsWith("edge") ? 8 : 2.5f);
        run.Seconds(1);
        var tile = alien.CurrentTile!.pathNode.movementConnections.Select(static step => step.tile)
            .First(static tile => WorldTaps.At(Hand.PlaceOf(tile)) == tile.Object);
        var pixel = Hand.PlaceOf(tile);

        switch (does)
        {
            case var _ when chooses:
                run.Click(Hand.PlaceOf(alien));
                break;
            case "aims an ability":
                run.Click(Hand.MiddleOf(Scenes.All<EntityAbilityButton>()
                    .Single(static button => button.Ability.OrNone()?.Prefab.OrNone()?.Name == "Lure")));
                break;
            case "goes on to the next alien":
                run.Press(Key.Tab);
                break;
            default:
                BiomassManager.Instance.globalBiomass.Add(evolve.biomassCost);
                new PointerOrders(run).Use(evolve, alien.Object);
                break;
        }
        run.Seconds(0.5f);
        run.Click(pixel);

        Assert.Equal(tile.Object, FindInteractableObjects.Instance.Interactable);
    }

    /// <summary>The camera goes along with who is near the edge, also while he only turns to his prey.</summary>
    [Theory]
    [InlineData("and waits")]
    [InlineData("and waits", 3, 0)]
    [InlineData("and goes on to the next alien")]
    [InlineData("and goes on to the next but one")]
    [InlineData("and turns the group attack on", 4, 3)]
    public void After_a_blow_the_player_finds_what_he_looked_at_as_he_gave_the_order(string does, float x = 8, float z = 5.5f)
    {
        using var run = Raid.Begin("Level_Outpost");
        run.MakeHumansDummies();
        var (swarm, guard, next) = (Raid.Swarm, Raid.Garrison[0], does.EndsWith("alien") ? 1 : does.EndsWith("one") ? 2 : 0);
        Outpost.Put(swarm[0], 1, 1);
        Outpost.Put(swarm[1], 6, 5);
        Outpost.Put(swarm[2], 11, 8);
        Outpost.Put(guard, 2, 1);
        guard.SetHealth(99);
        run.LookRound();
        run.PointAt(swarm[0].Object);
        run.Seconds(1);
        LookAtPointCam.Instance.LookAtPoint = new(x, 0, z);
        run.Seconds(1);
        var (view, zoom) = (LookAtPointCam.Instance.LookAtPoint, LookAtPointCam.Instance.CurrentZoom);

        run.Click(guard);
        run.Click(guard);
        run.Until(() => LookAtPointCam.Instance.CurrentZoom > zoom + 5);
        for (var i = 0; i < next; i++)
        {
            run.Press(Key.Tab);
            run.Seconds(0.2f);
        }
        if (does.EndsWith("on"))
            run.Press(Key.G);
        run.Until(() => LookAtPointCam.Instance.CurrentZoom < zoom + 0.1f);

        Assert.Equal(swarm[next], FindInteractableObjects.SelectedUnit);
        Assert.Equal(0, Vector3.Distance(view, LookAtPointCam.Instance.LookAtPoint), 0.01f);
    }

    [Fact]
    public void Who_is_told_to_walk_on_right_after_his_blow_is_followed_as_ever()
    {
        using var run = Raid.Begin("Level_Outpost");
        run.MakeHumansDummies();
        var (alien, guard, view) = (Raid.Swarm[0], Raid.Garrison[0], LookAtPointCam.Instance);
        Outpost.Put(alien, 1, 1);
        Outpost.Put(guard, 2, 1);
        guard.SetHealth(99);
        Door.doors.Living().ToList().ForEach(static door => door.isLocked = false);
        run.LookRound();
        run.PointAt(alien.Object);
        run.Click(guard);
        run.Click(guard);
        run.Until(() => view.CurrentZoom > view.TargetZoom + 5);
        run.Until(() => !TurnManager.IsSomeoneDoingSomething);

        alien.SetActionPoints(40);
        alien.commands!.OnCommand(At(12, 8).Object);
        run.Until(() => view.CurrentZoom < view.TargetZoom + 0.1f);

        Assert.Equal((true, true), (alien.movement.IsMoving, UnitFollowAtCommand.Instance!.IsOverriding));
    }

    [Fact]
    public void After_a_groups_blows_the_player_finds_what_he_looked_at_as_it_set_off()
    {
        using var run = Raid.Begin("Level_Outpost");
        run.MakeHumansDummies();
        var (swarm, guard, view) = (Raid.Swarm, Raid.Garrison[0], LookAtPointCam.Instance);
        guard.SetHealth(99);
        Outpost.Put(guard, 2, 2);
        Outpost.Put(swarm[0], 13, 9);
        Outpost.Put(swarm[1], 1, 1);
        Door.doors.Living().ToList().ForEach(static door => door.isLocked = false);
        run.LookRound();
        GroupAttack.Instance.ToggleGroupAttack(true);
        foreach (var alien in swarm.Take(2))
        {
            alien.SetActionPoints(40);
            FindInteractableObjects.Instance.Select(alien.Object);
            FindInteractableObjects.Instance.GACommand(alien.Object, guard.Object);
            run.Frames(3);
        }
        run.Press(Key.MouseLeft);
        run.Seconds(0.5f);
        view.TargetZoom = 0.6f * view.TotalZoomDistance;
        run.Seconds(1);
        view.LookAtPoint = CameraBoundsLimiter.ToShow(guard.Transform.Position);
        run.Seconds(1);
        var point = view.LookAtPoint;

        GroupAttack.Instance.StartGroupAttack();
        run.Seconds(0.5f);
        run.UntilOrdersAreTaken();
        run.Seconds(3);

        Assert.Equal(0, Vector3.Distance(point, view.LookAtPoint), 0.01f);
    }

    [Fact]
    public void After_a_blow_the_player_still_sees_the_alien_to_whom_he_has_gone_on_meanwhile()
    {
        using var run = Raid.Begin("Level_Outpost");
        run.MakeHumansDummies();
        var (alien, next, guard) = (Raid.Swarm[0], Raid.Swarm[1], Raid.Garrison[0]);
        Outpost.Put(alien, 1, 1);
        Outpost.Put(guard, 5, 1);
        Outpost.Put(next, 13, 9);
        run.LookRound();
        run.PointAt(alien.Object);
        run.Seconds(1);
        var zoom = LookAtPointCam.Instance.CurrentZoom;

        run.Click(guard);
        run.Click(guard);
        run.Press(Key.Tab);
        run.Until(() => LookAtPointCam.Instance.CurrentZoom > zoom + 5);
        run.Until(() => LookAtPointCam.Instance.CurrentZoom < zoom + 0.1f);

        Assert.Equal(next, FindInteractableObjects.SelectedUnit);
        Assert.True(CameraControlBase.KeepsStillFor(next.Transform));
    }

    [Fact]
    public void Whichever_alien_is_chosen_the_picture_in_which_the_outpost_opens_keeps_still()
    {
        using var run = Raid.Begin("Level_Outpost");
        run.Seconds(1);
        var view = LookAtPointCam.Instance.LookAtPoint;
        foreach (var alien in Raid.Swarm)
        {
            run.Click(Hand.PlaceOf(alien));
            run.Seconds(0.5f);
            Assert.Equal((alien.Object, view), (FindInteractableObjects.Instance.Selectable, LookAtPointCam.Instance.LookAtPoint));
        }
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(12, true)]
    [InlineData(12, true, true)]
    public void A_turn_begins_where_the_player_looks_unless_his_alien_is_out_of_the_picture(
        float away, bool isBrought, bool isInLocker = false)
    {
        using var run = Raid.Begin("Level_Outpost");
        run.MakeHumansDummies();
        var alien = Raid.Swarm.Find(unit => unit.HasLabel("Grunt"))!;
        run.PointAt(alien.Object);
        if (isInLocker)
        {
            Outpost.Put(alien, "0 9");
            run.Hide(alien, 0, 10);
        }
        run.Seconds(1);
        var view = LookAtPointCam.Instance.LookAtPoint = alien.Transform.Position + new Vector3(away, 0, 0);

        run.EndTurn();
        run.Seconds(1);

        Assert.Equal(alien.hidingSpot.OrNone()?.Object.OrNone() ?? alien.Object, FindInteractableObjects.Instance.Selectable);
        Assert.Equal(isBrought, Vector3.Distance(view, LookAtPointCam.Instance.LookAtPoint) > 0.1f);
    }

    static (Entity Unit, Tile Goal, Vector2 Pixel) Point(TestRun run)
    {
        var (unit, goal) = (Raid.Swarm[1], At(6, 2));
        unit.SetActionPoints(12);
        run.PointAt(unit.Object);
        run.Seconds(2);
        var pixel = Camera.Main!.ToScreen(goal.Transform.Position).AsVector2();
        run.Click(pixel);
        Assert.Equal(goal.Object, FindInteractableObjects.Instance.Interactable);
        return (unit, goal, pixel);
    }
}
