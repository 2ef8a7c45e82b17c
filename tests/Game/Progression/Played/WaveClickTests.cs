using Game;
using Game.Abilities;
using Game.Actions;
using QUON.Utils;
using Tarnwick;
using static WaveRun;

/// <summary>What stood between a player's clicks and what he meant in the second level, where all is close together.</summary>
public sealed class WaveClickTests : IDisposable
{
    readonly WaveRun battle = new WaveRun(level: 1).Enter("Saved/New");

    public WaveClickTests()
    {
        Matriarch.SetHealth(999);
        FogOfWarManager.Instance!.Recalculate(revealAll: true);
    }

    public void Dispose() => battle.Dispose();

    static LookAtPointCam View => LookAtPointCam.Instance;
    static Ability Hatching => Matriarch.abilities!.GetFirstAbilityInstance("abl_active_spawnGrunt")!;

    [Theory]
    [InlineData("a vent")]
    [InlineData("a locked door")]
    [InlineData("the floor")]
    public void A_click_on_a_pile_or_on_its_sign_means_the_pile_and_not_what_stands_behind(string obstacle)
    {
        var ahead = Camera.Main!.Transform.Forward;
        var tile = (obstacle switch
        {
            "a vent" => Vent.allVents.Select(vent => (vent.Transform.Position, vent.hidingSpot.ExternalTile!)),
            "a locked door" => Doorsteps.Select(at => (at.Door.DoorMiddle, at.Tile)),
            _ => Matriarch.CurrentRoom!.AllBelow<Tile>()
                .SelectMany(tile => tile.pathNode.movementConnections.Select(next => (next.tile.Transform.Position, tile))),
        }).First(at => IsAtHome(at.Item2) && Vector3.Dot(at.Item1 - at.Item2.Transform.Position, ahead) > 0.3f).Item2;
        Templates.Get("PlayerUnits/BiomassPileLvl2")!.Copy(tile.Transform.Position + 0.15f * Vector3.UnitY, Quaternion.Identity);
        // Until then the view is led to the Matriarch.
        battle.Run.Seconds(3);
        View.LookAtPoint = tile.Transform.Position - 3 * Maths.Normalise(ahead with { Y = 0 });
        battle.Run.Seconds(2);

        foreach (var height in (float[])[0.3f, 1])
        {
            FindInteractableObjects.Instance.ResetSelections();
            battle.Run.Click(Camera.Main.ToScreen(tile.Transform.Position + height * Vector3.UnitY).AsVector2());
            battle.Run.Seconds(0.3f);
            Assert.Equal(tile.Object, FindInteractableObjects.Instance.Interactable);
        }
    }

    /// <summary>Seen from behind, what lies before a shaft or a locker shows past its corner.</summary>
    /// <param name="beside">How far along the wall the place is at which the corner is passed most closely.</param>
    [Theory]
    [InlineData(HidingSpotType.Vent, -0.1f)]
    [InlineData(HidingSpotType.Locker, 0.07f)]
    public void A_hiding_spot_takes_the_clicks_on_itself_and_none_on_the_tile_before_it(HidingSpotType type, float beside)
    {
        // A door's frame would show there too.
        var spots = Scenes.All<HidingSpot>().FindAll(spot => spot.hidingSpotType == type
            && spot.ExternalTile.OrNone() is { } tile && IsAtHome(tile) && !tile.linkedDoor.Alive());
        Assert.NotEmpty(spots);
        foreach (var spot in spots)
            for (var turn = 0; turn < 4; turn++)
            {
                var ahead = Vector3.Transform(Vector3.UnitZ, Maths.FromAngles(new(View.rotationOffset.X, View.rotationOffset.Y + turn * 90, 0)));
                var room = spot.Transform.Forward;
                var depth = Vector3.Dot(ahead, room);
                var along = Maths.Normalise((ahead - depth * room) with { Y = 0 });
                Assert.Equal(spot.Object, Clicked(1.45f * Vector3.UnitY));
                if (depth > 0)
                    Assert.Equal(spot.ExternalTile!.Object, Clicked(0.85f * room + beside * along + 0.25f * Vector3.UnitY));
                else
                    // A vent's grate, and the plate at a locker's foot.
                    Assert.Equal(spot.Object, Clicked(0.6f * room + 0.6f * Vector3.UnitY));

                SceneObject? Clicked(Vector3 place) =>
                    FindInteractableObjects.Instance.Under(new(spot.Transform.Position + place - 9 * ahead, ahead));
            }
    }

    [Fact]
    public void A_click_a_hair_beside_a_figure_means_it_but_not_one_that_confirms_an_order_nor_beside_who_is_selected()
    {
        var taps = FindInteractableObjects.Instance;
        Matriarch.movement.TeleportUnit(Doorsteps.First().Tile.Transform);
        battle.Run.Seconds(3);
        View.LookAtPoint = Matriarch.Transform.Position;
        battle.Run.Seconds(2);

        var breast = Camera.Main!.ToScreen(Matriarch.Transform.Position + 1.2f * Vector3.UnitY).AsVector2();
        var gap = (from y in Enumerable.Range(-10, 20) from x in Enumerable.Range(-30, 60) select breast + new Vector2(x, y))
            .First(pixel => IsInHerBox(pixel) && !IsHerFigure(pixel) && IsHerFigure(pixel + 2 * Vector2.UnitX));
        var grunt = Templates.Get("units/Grunt")!.Copy(Doorsteps.Last().Tile.Transform.Position, Quaternion.Identity);
        taps.Select(Matriarch.Object);
        var behind = WorldTaps.Under(gap);
        Assert.NotEqual(Matriarch.Object, behind);
        taps.Select(null);
        taps.HoverEnter(behind);
        Assert.Equal(Matriarch.Object, WorldTaps.Under(gap));
        taps.Select(grunt);
        taps.HoverEnter(behind);
        Assert.Equal(behind, WorldTaps.Under(gap));

        static bool IsHerFigure(Vector2 pixel) =>
            Renderer.Under(Camera.Main!.RayAt(pixel), 100, static drawn => drawn.Above<Entity>() == Matriarch).Count > 0;

        static bool IsInHerBox(Vector2 pixel) => Camera.Main!.RayAt(pixel) is var aim && Physics.RayAll(aim.From, aim.Direction, 100,
            FindInteractableObjects.Instance.ActiveLayers.Hit).Exists(static hit => hit.Object.Above<Entity>() == Matriarch);
    }

    [Theory]
    [InlineData(9, false)]
    [InlineData(1, true)]
    public void A_click_on_a_pile_out_of_reach_says_so(int points, bool isTold)
    {
        var tile = Matriarch.CurrentRoom!.AllBelow<Tile>().First(tile => tile.CanBeInvestigated
            && Vector3.Distance(tile.Transform.Position, Matriarch.Transform.Position) is > 2 and < 4);
        Templates.Get("PlayerUnits/BiomassPileLvl2")!.Copy(tile.Transform.Position, Quaternion.Identity);
        Matriarch.SetActionPoints(points);
        FindInteractableObjects.Instance.Select(Matriarch.Object);
        battle.Run.Seconds(1);

        battle.Run.PointAt(tile.Object);

        Assert.Equal(isTold, InfoNotificationManager.Instance!.notificationAreaParent!.AllBelow<Label>()
            .Exists(note => note.Text == LocaliseUtil.GetTerm("tips/hiding/too_far")));
        Assert.Equal(!isTold, PathPrediction.Instance.predictionPath.Count > 0);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void The_harm_of_a_blow_never_covers_what_the_way_to_it_costs(int side)
    {
        var prey = Raid.Garrison[0];
        var right = Camera.Main!.Transform.Right;
        var tiles = Scenes.All<Room>().ConvertAll(room => room.AllBelow<Tile>().FindAll(tile => tile.CanBeInvestigated))
            .MaxBy(room => room.Count)!;
        var (from, to) = tiles.SelectMany(from => tiles.Select(to => (from, to))).First(pair =>
            (pair.to.Transform.Position - pair.from.Transform.Position) is var way && way.Length() is > 2.9f and < 4
            && Vector3.Dot(Maths.Normalise(way), side * right) > 0.9f
            && Matriarch.movement.GetPath(pair.from.pathNode, pair.to.pathNode, default(StepRule)) is { Count: 4 });
        Matriarch.movement.TeleportUnit(from.Transform);
        prey.movement.TeleportUnit(to.Transform);
        battle.Run.UntilOrdersAreTaken();
        FindInteractableObjects.Instance.Select(Matriarch.Object);
        battle.Run.Seconds(1);

        battle.Run.PointAt(prey.Object);

        var plate = (RectTransform)HUD.Instance!.damagePreview!.plate!.Transform;
        var marks = ObjectPool.GetSpawned(DefaultPrefabs.Instance.apCounter!.Object)
            .ConvertAll(mark => Camera.Main.ToScreen(mark.Get<APCounter>()!.apValueTest!.Transform.Position) with { Z = 0 });
        Assert.NotEmpty(marks);
        Assert.DoesNotContain(marks, plate.Holds);
    }

    [Theory]
    [InlineData("the lock")]
    [InlineData("the pile")]
    public void The_price_of_a_door_leaves_the_pile_before_it_the_points_left_and_the_pointer_free(string pointed)
    {
        var (door, tile) = Doorsteps.First(at => Matriarch.movement.FindOrderedWay(at.Tile, 0, []).Refusal is null);
        var pile = Templates.Get("PlayerUnits/BiomassPileLvl2")!.Copy(tile.Transform.Position + 0.15f * Vector3.UnitY, Quaternion.Identity);
        FindInteractableObjects.Instance.Select(Matriarch.Object);
        battle.Run.Seconds(3);
        View.LookAtPoint = tile.Transform.Position;
        battle.Run.Seconds(2);

        var place = pointed == "the lock" ? door.Below<Billboard>()!.Transform.Position : pile.Transform.Position;
        var pixel = Camera.Main!.ToScreen(place).AsVector2();
        battle.Run.Click(pixel);
        battle.Run.Seconds(1);

        var price = HUD.Instance!.doorUnlockCostPreview!.Place!.Value;
        List<Bounds> kept = [.. FreePlace.OfThing(pile), .. FloorSign.PlacesSeenBy(Camera.Main), new(new(pixel - 20 * Vector2.UnitY, 0), new(pixel + 20 * Vector2.UnitX, 0))];
        Assert.DoesNotContain(kept, price.Overlaps);
    }

    [Fact]
    public void The_view_is_the_players_own_again_when_a_guard_has_turned_to_what_hatched()
    {
        battle.Run.EndTurn();
        BiomassManager.Instance.globalBiomass.Value = 50;
        var (guard, mother) = (Attackers[0], Matriarch.Transform.Position);
        var place = Matriarch.CurrentRoom!.AllBelow<Tile>()
            .Where(tile => tile.CanBeInvestigated && !tile.pathNode.IsObstructedByEntity(guard)
                && Vector3.Distance(tile.Transform.Position, mother) < 5)
            .MaxBy(tile => Vector3.Distance(tile.Transform.Position, mother))!.Transform;
        guard.movement.TeleportUnit(place);
        // She stands just outside his view.
        guard.Transform.LookAlong(Vector3.Transform(mother - place.Position, Maths.Yaw(guard.vision!.angle.Value / 2 + 5)));
        guard.vision.ForceUpdateVision();
        battle.Run.Seconds(1);
        battle.Run.UntilOrdersAreTaken();
        // From afar he has both in the picture.
        View.CurrentZoom = View.TotalZoomDistance;
        View.LookAtPoint = CameraBoundsLimiter.ToShow(mother);
        battle.Run.Seconds(1);

        var view = View.LookAtPoint;
        ProvingGround.Aim(Hatching, ProvingGround.Pickable(Matriarch, "abl_active_spawnGrunt")
            .MaxBy(tile => Vector3.Dot(guard.Transform.Forward, Maths.Normalise(tile.Transform.Position - place.Position)))!.Transform);
        battle.Run.Seconds(10);

        Assert.Equal(Unit.AlertState.Alert, guard.unit!.alertState);
        Assert.Equal(0, Vector3.Distance(view, View.LookAtPoint), 0.1f);
    }

    [Theory]
    [InlineData("strikes", false)]
    [InlineData("is born", false)]
    [InlineData("walks", true)]
    public void Only_whose_walk_ends_at_a_locked_door_is_asked_for_its_price(string deed, bool isAsked)
    {
        BiomassManager.Instance.globalBiomass.Value = 999;
        var prey = Raid.Garrison[0];
        prey.SetHealth(999);
        var doorstep = LinesAlongDoors.First(line =>
        {
            Matriarch.movement.TeleportUnit(line.From.Transform);
            prey.movement.TeleportUnit(line.Beyond.Transform);
            return Attack.PathToAttack(Matriarch, prey, Matriarch.MainAttack!) is [_, var last] && last.tile == line.Doorstep;
        }).Doorstep;
        battle.Run.UntilOrdersAreTaken();
        HUD.Instance!.doorUnlockPanel!.OnNoPressed();

        if (deed == "strikes")
            battle.Run.Orders.Strike(Matriarch, prey);
        else if (deed == "walks")
            battle.Run.Orders.Walk(Matriarch, doorstep);
        else
            ProvingGround.Aim(Hatching, doorstep.Transform);
        battle.Run.Seconds(4);

        Assert.Contains(Raid.Swarm, unit => unit.CurrentTile == doorstep);
        Assert.Equal(isAsked, HUD.Instance.doorUnlockPanel.Object.Active);
    }

    [Theory]
    [InlineData("walks", true)]
    [InlineData("walks with the group", true)]
    [InlineData("comes out of a locker and walks", true)]
    [InlineData("strikes with the group", false)]
    [InlineData("goes there to eat", false)]
    [InlineData("goes there to eat with the group", false)]
    [InlineData("walks there over what is left of somebody", true)]
    public void Only_who_is_sent_to_a_locked_door_is_asked_for_its_price(string deed, bool isAsked)
    {
        BiomassManager.Instance.globalBiomass.Value = 999;
        var prey = Raid.Garrison[0];
        prey.SetHealth(999);
        Tile doorstep;
        if (deed.Contains("locker"))
        {
            doorstep = Grid.Instance.GetGridObject<Tile>(Sender.spawns[0].Transform.Position)!;
            Matriarch.SetActionPoints(40);
            battle.Run.Orders.Hide(Matriarch, Scenes.All<HidingSpot>().Where(spot => spot.Object.Active && spot.hidingSpotType == HidingSpotType.Locker)
                .MinBy(spot => Vector3.Distance(spot.Transform.Position, Matriarch.Transform.Position))!);
            Matriarch.SetActionPoints(40);
        }
        else
            doorstep = LinesAlongDoors.First(line =>
            {
                Matriarch.movement.TeleportUnit(line.From.Transform);
                prey.movement.TeleportUnit(line.Beyond.Transform);
                return Attack.PathToAttack(Matriarch, prey, Matriarch.MainAttack!) is [_, var last] && last.tile == line.Doorstep;
            }).Doorstep;
        if (deed.Contains("eat"))
            Templates.Get("PlayerUnits/BiomassPileLvl2")!.Copy(doorstep.Transform.Position, Quaternion.Identity);
        if (deed.Contains("left of"))
            Templates.Get("units/Remains")!.Copy(doorstep.Transform.Position, Quaternion.Identity);
        var target = deed.Contains("strikes") ? prey.Object : doorstep.Object;
        battle.Run.UntilOrdersAreTaken();
        HUD.Instance!.doorUnlockPanel!.OnNoPressed();
        GroupAttack.Instance.ToggleGroupAttack(deed.Contains("group"));

        if (deed.Contains("group"))
        {
            Matriarch.commands!.OnGACommand(target);
            battle.Run.Frames(2);
            GroupAttack.Instance.StartGroupAttack();
        }
        else
            Matriarch.commands!.OnCommand(target);
        battle.Run.Until(() => Matriarch.CurrentTile == doorstep, 20);
        battle.Run.Seconds(4);

        Assert.Equal(isAsked, HUD.Instance.doorUnlockPanel.Object.Active);
    }

    [Fact]
    public void Who_is_shown_a_locked_door_that_it_can_reach_goes_there_and_is_asked_for_its_price()
    {
        BiomassManager.Instance.globalBiomass.Value = 999;
        var (door, tile) = Doorsteps.First(at => Matriarch.movement.FindOrderedWay(at.Tile, 0, []).Refusal is null);
        battle.Run.Seconds(3);
        FindInteractableObjects.Instance.Select(Matriarch.Object);
        View.LookAtPoint = tile.Transform.Position;
        battle.Run.Seconds(2);

        ChooseDoor();
        Assert.Equal("50", HUD.Instance!.doorUnlockCostPreview!.costText!.Text);
        ChooseDoor();
        battle.Run.Until(() => HUD.Instance.doorUnlockPanel!.unlockPrompt!.Active, seconds: 15);

        Assert.Contains(Matriarch.CurrentTile, door.Doorsteps);

        void ChooseDoor()
        {
            battle.Run.Click(Camera.Main!.ToScreen(door.Below<Billboard>()!.Transform.Position).AsVector2());
            battle.Run.Seconds(0.5f);
        }
    }

    [Fact]
    public void Escape_declines_a_door_and_opens_the_menu_only_after_that()
    {
        BiomassManager.Instance.globalBiomass.Value = 999;
        var question = HUD.Instance!.doorUnlockPanel!.unlockPrompt!;
        Matriarch.commands!.OnCommand(Doorsteps.First(at => Matriarch.movement.FindOrderedWay(at.Tile, 0, []).Refusal is null).Tile.Object);
        battle.Run.Until(() => question.Active, seconds: 15);
        battle.Run.Seconds(1);

        foreach (var isPaused in (bool[])[false, true])
        {
            battle.Run.Press(Key.Escape);
            battle.Run.Seconds(0.5f);
            Assert.Equal((false, isPaused, 999), (question.Active, InGameMenu.IsMenuActive, BiomassManager.Instance.globalBiomass.Value));
        }
    }

    [Fact]
    public void Escape_calls_off_what_a_click_has_shown_and_opens_the_menu_only_after_that()
    {
        battle.Run.Seconds(3);
        var floor = Matriarch.CurrentTile!.pathNode.movementConnections.First(next => IsAtHome(next.tile)).tile;
        battle.Run.Click(Camera.Main!.ToScreen(floor.Transform.Position).AsVector2());
        battle.Run.Seconds(0.5f);
        Assert.Equal(floor.Object, FindInteractableObjects.Instance.Interactable);

        foreach (var isPaused in (bool[])[false, true])
        {
            battle.Run.Press(Key.Escape);
            battle.Run.Seconds(0.5f);
            Assert.Equal((false, isPaused), (FindInteractableObjects.Instance.Interactable.Alive(), InGameMenu.IsMenuActive));
        }
    }

    [Fact]
    public void Nobody_is_asked_for_a_door_who_falls_as_it_comes_there()
    {
        BiomassManager.Instance.globalBiomass.Value = 999;
        var doorstep = Doorsteps.First().Tile;
        Matriarch.movement.TeleportUnit(doorstep.pathNode.movementConnections.First(step => IsAtHome(step.tile)
            && !step.tile.linkedDoor.Alive()).tile.Transform);
        Matriarch.events.onReachTile.Add((_, _) => Matriarch.Kill());
        battle.Run.UntilOrdersAreTaken();

        Matriarch.commands!.OnCommand(doorstep.Object);
        battle.Run.Until(() => !Matriarch.IsAlive, seconds: 10);
        battle.Run.Seconds(4);

        Assert.False(HUD.Instance!.doorUnlockPanel!.Object.Active);
    }

    [Fact]
    public void The_badge_of_a_hidden_alien_covers_nothing_but_its_hiding_spot()
    {
        var eye = Camera.Main!.Transform;
        foreach (var spot in Scenes.All<HidingSpot>().FindAll(spot => spot.ExternalTile.OrNone() is { } tile && IsAtHome(tile)))
        {
            View.LookAtPoint = spot.Transform.Position;
            battle.Run.Frames(3);
            foreach (var (right, up) in ((float, float)[])[(0, 0.42f), (0, -0.4f), (0.34f, 0.08f), (-0.34f, 0.08f)])
            {
                var pixel = Camera.Main.ToScreen(spot.ui!.Transform.Position + right * eye.Right + up * eye.Up).AsVector2();
                var ray = Camera.Main.RayAt(pixel);
                Assert.Contains(Physics.RayAll(ray.From, ray.Direction), hit => hit.Object == spot.Object);
            }
        }
    }

    static bool IsAtHome(Tile tile) => tile.CurrentRoom.OrNone()?.CurrentSection == Matriarch.CurrentRoom!.CurrentSection;

    /// <summary>At the locked doors around the part in which the battle begins.</summary>
    static IEnumerable<(Door Door, Tile Tile)> Doorsteps => Door.doors.Living().Where(door => door.isLocked)
        .SelectMany(door => door.sideA.Concat(door.sideB).Select(side => side.tile).Living().Where(IsAtHome)
            .Select(tile => (door, tile)));

    /// <summary>Three tiles in a row, of which the middle one lies at a locked door.</summary>
    static IEnumerable<(Tile From, Tile Doorstep, Tile Beyond)> LinesAlongDoors =>
        from at in Doorsteps
        let node = at.Tile.pathNode
        let ways = node.GetAdjacent(includeDisconnected: false).Living()
        from before in ways
        from after in ways
        where before.Position + after.Position == 2 * node.Position && Vector3.Distance(before.Position, after.Position) < 2.1f
        select (before.tile, at.Tile, after.tile);
}
