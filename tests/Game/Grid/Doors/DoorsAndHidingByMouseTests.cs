using Game;
using Game.Actions;
using QUON.Utils;
using Tarnwick;

/// <summary>A whole battle, in which a grunt is put before what the player then taps.</summary>
public sealed class DoorsAndHidingByMouseTests : IDisposable
{
    readonly TestRun run = new("Level_Outpost");
    readonly Entity grunt = LifeformManager.Instance.AlienEntities.First(alien => alien.HasLabel("Grunt"));

    public DoorsAndHidingByMouseTests()
    {
        run.Until(() => !TurnManager.IsSomeoneDoingSomething);
        FogOfWarManager.Instance!.Recalculate(revealAll: true);
        foreach (var human in LifeformManager.Instance.AllEntities.FindAll(unit => unit.faction == Faction.Human))
            human.Object.SetActive(false);
        // The test holds the camera.
        CameraManager.Instance!.enabled = false;
    }

    public void Dispose() => run.Dispose();

    static SceneObject? Selected => FindInteractableObjects.Instance.Selectable;
    static bool PointerSaysYes => TarnwickCursor.Instance!.Look == CursorManager.Instance!.enterHidingCursor;
    static bool PointerSaysNo => TarnwickCursor.Instance!.Look == CursorManager.Instance!.cantEnterHidingCursor;

    static string Panel(HidingSpot spot) => spot.ui!.uiCanvas!.enabled ? spot.ui.apText!.Text : "";

    /// <summary>What the marks on the floor say.</summary>
    static string PointsLeft => string.Concat(ObjectPool.GetSpawned(DefaultPrefabs.Instance.apCounter!.Object)
        .Select(mark => mark.Get<APCounter>()!.apValueTest!.Text));

    void Tap(Component thing)
    {
        var eye = Camera.Main!.Transform;
        eye.Position = thing.Transform.Position + 10 * Vector3.UnitY;
        eye.LookAlong(-Vector3.UnitY);
        // While the pointer rests, a click so soon after the last would still mean what lay under it then.
        run.Seconds(0.5f);
        run.Click(thing);
    }

    void Confirm(Component thing)
    {
        Tap(thing);
        run.Until(() => !TurnManager.IsSomeoneDoingSomething, seconds: 10);
    }

    void SelectGruntOn(Tile? tile)
    {
        grunt.movement.TeleportUnit(tile!.Transform);
        grunt.SetActionPoints(5);
        FindInteractableObjects.Instance.Select(grunt.Object);
    }

    [Theory]
    [InlineData("an alien")]
    [InlineData("a pile")]
    [InlineData("who is to open it")]
    [InlineData("nobody")]
    public void A_locked_door_leaves_the_click_to_whoever_is_seen_behind_it(string who)
    {
        var door = Door.doors.Find(door => door.isLocked)!;
        var tile = door.sideB[0].tile!;
        if (who is "an alien" or "who is to open it")
            grunt.movement.TeleportUnit(tile.Transform);
        else if (who == "a pile")
            Templates.Get("PlayerUnits/BiomassPileLvl1")!.Copy(tile.Transform.Position + 0.15f * Vector3.UnitY, Quaternion.Identity);
        if (who == "who is to open it")
            FindInteractableObjects.Instance.Select(grunt.Object);
        run.Seconds(1);
        var eye = Camera.Main!.Transform;
        eye.Position = tile.Transform.Position + new Vector3(0, 9, -7);
        eye.LookAlong(tile.Transform.Position - eye.Position);

        run.Click(Camera.Main.ToScreen(tile.Transform.Position + 0.1f * Vector3.UnitY).AsVector2());
        run.Frames(2);

        Assert.Equal(who switch { "an alien" => grunt.Object, "a pile" => tile.Object, _ => door.Object },
            FindInteractableObjects.Instance.Interactable);
    }

    /// <summary>A whole row of tiles lies hidden behind each wall, and beyond the next door stands a guard.</summary>
    [Theory]
    [InlineData(0.2f, -1)]
    [InlineData(0.9f, 0)]
    public void The_foot_of_a_wall_stands_for_the_floor_before_it_and_not_for_what_it_hides(float height, int row)
    {
        // The wall between the lobby, where the swarm begins, and the hall.
        var door = Door.doors.Find(door => !door.isLocked && door.Transform.Position.Z < 5)!;
        var hidden = Grid.Instance.GetGridObject<Tile>(door.sideB[0].Transform.Position + 2 * Vector3.UnitX)!;
        var eye = Camera.Main!.Transform;
        eye.Position = hidden.Transform.Position + new Vector3(0, 14, -10);
        eye.LookAlong(hidden.Transform.Position - eye.Position);

        run.Click(Camera.Main.ToScreen(hidden.Transform.Position + new Vector3(0, height, -0.55f)).AsVector2());
        run.Frames(2);

        Assert.Equal(Grid.Instance.GetGridObject<Tile>(hidden.Transform.Position + row * Vector3.UnitZ)!.Object,
            FindInteractableObjects.Instance.Interactable);
    }

    [Fact]
    public void A_locked_door_says_the_same_at_the_second_click_as_at_the_first()
    {
        var door = Door.doors.Find(door => door.isLocked)!;
        SelectGruntOn(door.sideA[0].tile);
        FindInteractableObjects.Instance.HoverEnter(door.Object);
        run.Frames(2);
        var tip = Tooltips.Instance!.Current!.Text;
        grunt.commands!.OnCommand(door.Object);
        Assert.EndsWith(InfoNotificationManager.Instance!.notificationAreaParent!.AllBelow<Label>()[^1].Text, tip);
    }

    [Fact]
    public void A_far_door_in_the_fog_says_at_the_first_click_that_somebody_has_to_stand_there()
    {
        SelectGruntOn(At(0, 0));
        Canteen.Doorsteps.ForEach(step => step.tileFOW.fowState = TileVisibilityState.Shroud);
        FindInteractableObjects.Instance.HoverEnter(Canteen.Object);
        Assert.True(Menus.Shows("has to stand at the door"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_who_is_selected_is_told_to_lack_points_for_a_way(bool isSelected)
    {
        SelectGruntOn(At(0, 0));
        grunt.SetActionPoints(1);
        if (!isSelected)
            FindInteractableObjects.Instance.Deselect(grunt.Object);
        Tap(At(4, 0)!);
        Assert.Equal(isSelected, Menus.Shows(LocaliseUtil.GetTerm("tips/hiding/too_far")));
    }

    [Fact]
    public void The_lock_over_a_door_stands_for_the_door()
    {
        var door = Door.doors.Find(door => door.isLocked)!;
        var sign = door.AllBelow<Billboard>().Single();
        var eye = Camera.Main!.Transform;
        eye.Position = sign.Transform.Position + new Vector3(0, 9, -7);
        eye.LookAlong(sign.Transform.Position - eye.Position);
        run.Frames(2);

        run.Click(Camera.Main.ToScreen(sign.Transform.Position).AsVector2());
        run.Frames(2);
        Assert.Equal(door.Object, FindInteractableObjects.Instance.Interactable);
    }

    [Fact]
    public void A_lockers_tip_promises_a_second_click_only_to_who_can_come_in_and_names_what_bars_the_others()
    {
        var lockers = Scenes.All<HidingSpot>().FindAll(spot => spot.hidingSpotType == HidingSpotType.Locker);
        var tip = lockers[0].Get<Tooltip>()!;
        SelectGruntOn(lockers[0].ExternalTile);
        Assert.Contains("choose it twice", tip.Text);
        grunt.SetActionPoints(0);
        Assert.Equal(LocaliseUtil.GetTerm("tips/hiding/too_far"), tip.Text);
        SelectGruntOn(Door.doors.Find(door => door.isLocked)!.sideB[0].tile);
        Assert.Equal(LocaliseUtil.GetTerm("tips/hiding/barred"), tip.Text);

        SelectGruntOn(lockers[1].ExternalTile);
        Tap(lockers[1]);
        Confirm(lockers[1]);
        Assert.Equal(LocaliseUtil.GetTerm("tips/hiding/come_out"), tip.Text);
    }

    [Fact]
    public void A_locker_tells_whoever_is_chosen_in_it_nothing_that_was_meant_for_another()
    {
        var locker = Scenes.All<HidingSpot>().Find(spot => spot.hidingSpotType == HidingSpotType.Locker)!;
        SelectGruntOn(locker.ExternalTile);
        Tap(locker);
        Assert.Contains("choose it twice", Told);
        Confirm(locker);
        Assert.DoesNotContain("choose it twice", Told);

        FindInteractableObjects.Instance.Select(LifeformManager.Instance.Matriarch!.Object);
        Tap(locker);
        run.Frames(2);
        Assert.Equal((locker.Object, false), (Selected, PointerSaysNo));
        Assert.Contains(LocaliseUtil.GetTerm("tips/hiding/inside"), Told);
    }

    static string Told =>
        string.Concat(Tooltips.Instance!.Panel.OrNone()?.Object.AllBelow<Label>().Select(label => label.Text) ?? []);

    [Fact]
    public void A_locker_that_a_purge_has_hidden_takes_no_clicks()
    {
        var locker = Scenes.All<HidingSpot>().Find(spot => spot.hidingSpotType == HidingSpotType.Locker)!;
        Tap(locker);
        Assert.Equal(locker.Object, FindInteractableObjects.Instance.Interactable);
        locker.ExternalTile!.tileFOW.PurgeTile();
        Tap(locker);
        Assert.Null(FindInteractableObjects.Instance.Interactable);
    }

    static Door Canteen => At(4, 3).linkedDoor!;

    [Fact]
    public void A_door_tells_what_opening_it_would_mean_and_opens_unless_it_is_locked()
    {
        foreach (var door in new[] { Canteen, Door.doors.Find(door => door.isLocked)! })
        {
            SelectGruntOn(door.sideA[0].tile);

            Tap(door.centre!.Transform);
            Assert.Equal((!door.isLocked, door.isLocked), (PointerSaysYes, PointerSaysNo));
            Assert.Equal(door.isLocked ? 0 : 1, Scenes.All<HighlightUnitsPreview>().Count);

            Confirm(door.centre.Transform);
            Assert.Equal(door.isLocked ? Door.DoorState.Closed : Door.DoorState.Open, door.state);
            Assert.Empty(Scenes.All<HighlightUnitsPreview>());
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_is_shown_a_door_from_afar_goes_up_to_it_on_its_own_side_and_opens_it_when_it_is_chosen_again(bool isBefore)
    {
        var door = Canteen;
        var (side, other) = isBefore ? (door.sideA, door.sideB) : (door.sideB, door.sideA);
        SelectGruntOn(Grid.Instance.GetGridObject<Tile>(side[0].position + side[0].position - other[0].position));

        Tap(door.centre!.Transform);
        Assert.NotEmpty(PointsLeft);
        Confirm(door.centre.Transform);
        Assert.Equal(Door.DoorState.Closed, door.state);
        Assert.Contains(side, step => step.tile == grunt.CurrentTile);

        Tap(door.centre.Transform);
        Confirm(door.centre.Transform);
        Assert.Equal(Door.DoorState.Open, door.state);
    }

    [Fact]
    public void No_blow_is_promised_through_a_door_that_is_closing()
    {
        var door = Canteen;
        var (near, far) = (door.sideA[1].position, door.sideB[1].position);
        var guard = LifeformManager.Instance.AllEntities.Find(unit => unit.HasLabel("LowGuard"))!;
        guard.Object.SetActive(true);
        guard.movement.TeleportUnit(door.sideB[1].tile!.Transform);
        guard.Transform.Rotation = Maths.Look(door.sideA[1].Transform.Position - door.sideB[1].Transform.Position);
        SelectGruntOn(Grid.Instance.GetGridObject<Tile>(near + near - far));
        var spit = grunt.MainAttack!;
        (spit.range, grunt.ap.data.Value) = (4, spit.apCost);
        door.OpenCinematic();
        run.Until(() => door.state == Door.DoorState.Open);
        Assert.NotNull(Attack.PathToAttack(grunt, guard, spit));
        Assert.Contains(grunt, guard.vision!.EnemiesInVision);

        door.Close();

        // Who still believes that he sees it aims at the leaf for his whole turn.
        Assert.DoesNotContain(grunt, guard.vision.EnemiesInVision);
        for (; door.state != Door.DoorState.Closed; run.Frames(1))
            Assert.Null(Attack.PathToAttack(grunt, guard, spit));
    }

    [Fact]
    public void A_locker_stands_for_the_unit_inside_until_that_is_sent_out()
    {
        var locker = Scenes.All<HidingSpot>().First(spot => spot.hidingSpotType == HidingSpotType.Locker);
        SelectGruntOn(locker.ExternalTile);

        Tap(locker);
        Assert.True(PointerSaysYes);
        Confirm(locker);
        Assert.Equal((locker.Object, "4 AP"), (Selected, Panel(locker)));

        Tap(locker);
        Assert.Equal(locker.Object, Selected);
        Tap(locker);
        Assert.Null(Selected);
        FindInteractableObjects.Instance.ResetSelections();
        Tap(locker);
        Assert.Equal((locker.Object, true, ""), (Selected, grunt.uiInfo!.isSelected, PointsLeft));

        Tap(locker.ExternalTile!);
        Assert.Equal("4", PointsLeft);
        Confirm(locker.ExternalTile!);
        Assert.Equal((grunt.Object, locker.ExternalTile, ""), (Selected, grunt.CurrentTile, Panel(locker)));
    }

    [Fact]
    public void Who_lay_in_wait_lies_low_in_a_locker_and_not_on_the_floor_outside()
    {
        var locker = Scenes.All<HidingSpot>().First(spot => spot.hidingSpotType == HidingSpotType.Locker);
        SelectGruntOn(locker.ExternalTile);
        grunt.Transform.LookAlong(locker.Transform.Position - grunt.Transform.Position);
        run.Orders.Use(grunt.abilities!.GetFirstAbilityInstance("abl_active_swmOverwatch")!, grunt.Object);
        run.Orders.Hide(grunt, locker);
        Assert.Equal("Hidden", Pose());

        run.Orders.ComeOut(grunt);
        run.EndTurn();
        Assert.Equal("Idle", Pose());

        string Pose()
        {
            run.Seconds(2);
            return grunt.AniController!.AnimatorComponent!.StateOf().Name;
        }
    }

    [Fact]
    public void The_pointer_promises_nothing_beside_the_locker_that_it_was_rested_on()
    {
        var locker = Scenes.All<HidingSpot>().First(spot => spot.hidingSpotType == HidingSpotType.Locker);
        SelectGruntOn(locker.ExternalTile);
        Tap(locker);
        var at = Input.Pointer;

        Assert.Equal([true, false, true], new[] { at, at + new Vector2(300, 0), at }.Select(place =>
        {
            run.Point(place);
            run.Frames(2);
            return PointerSaysYes;
        }));
    }

    [Fact]
    public void Who_is_coming_out_walks_on_although_a_group_attack_is_planned_meanwhile()
    {
        var locker = Scenes.All<HidingSpot>().First(spot => spot.hidingSpotType == HidingSpotType.Locker);
        var goal = locker.ExternalTile!.pathNode.GetAdjacent(includeDisconnected: false).Living()[0].tile;
        SelectGruntOn(locker.ExternalTile);
        Tap(locker);
        Confirm(locker);

        Tap(goal);
        Tap(goal);
        GroupAttack.Instance.groupAttackToggle!.IsOn = true;
        run.Until(() => !TurnManager.IsSomeoneDoingSomething, seconds: 10);

        Assert.Equal((true, goal, grunt.Object), (grunt.isGroupAttacking, grunt.CurrentTile, Selected));
    }

    [Fact]
    public void The_tile_behind_a_unit_takes_the_click_that_passes_its_head()
    {
        foreach (var alien in LifeformManager.Instance.AlienCharacterEntities)
        {
            var rig = CameraManager.Instance!.mainPosition;
            LookAtPointCam.Instance.LookAtPoint = alien.Transform.Position;
            FindInteractableObjects.Instance.ResetSelections();
            run.Seconds(0.5f);
            var behind = alien.Transform.Position + MathF.Sqrt(2) * Maths.Normalise(rig.Forward with { Y = 0 });
            var seen = Camera.Main!.ToScreen(behind);
            FindInteractableObjects.Instance.Select(alien.Object);

            run.Click(new Vector2(seen.X, seen.Y));
            run.Seconds(0.3f);

            Assert.Equal(alien.Object, Selected);
        }
    }

    [Fact]
    public void A_unit_crawls_from_one_opening_to_another_and_walks_off_there()
    {
        var (start, end) = (Vent.allVents[0], Vent.allVents[^1]);
        SelectGruntOn(start.hidingSpot.ExternalTile);
        Tap(start);
        Confirm(start);

        Tap(end);
        Assert.True(end.ventUI.glowImage!.enabled);
        Confirm(end);
        Assert.Equal((end.Object, "", "2 AP"), (Selected, Panel(start.hidingSpot), Panel(end.hidingSpot)));
        Assert.Empty(InfoNotificationManager.Instance!.notificationAreaParent!.Children);

        var exit = end.hidingSpot.ExternalTile!.pathNode;
        var goal = exit.GetAdjacent(includeDisconnected: false).Living()[0].tile;
        Tap(goal);
        Confirm(goal);
        Assert.Equal((grunt.Object, goal, 1), (Selected, grunt.CurrentTile, grunt.ap.data.Value));
        Assert.DoesNotContain(Scenes.All<MeshRenderer>(), piece => piece.Material.Pattern == Pattern.Flow);
    }
}
