using Game;
using Tarnwick;
using static Outpost;

public sealed class WorldTooltipTests
{
    [Fact]
    public void Doors_lockers_and_vents_in_sight_say_what_they_are_good_for()
    {
        using var run = new TestRun("Level_ZORV_HordeMap");
        var section = ZORV_HORDE.Environment.EnvironmentManager.Instance!.Sections[0];
        var seen = Door.doors.FindAll(door => door.Object.Active && FogOfWarManager.IsDoorVisible(door));
        var spots = section.AllBelow<HidingSpot>();
        run.Seconds(1);

        // Those of the border stand in the cell behind their threshold, which nobody has seen.
        Assert.All(seen, door => Assert.StartsWith(door.isLocked ? "Locked door|" : "Door|", Says(door)));
        Assert.All(spots, spot => Assert.StartsWith(spot.vent.Alive() ? "Vent|" : "Locker|", Says(spot)));
        Assert.Equal((2, 2), (seen.DistinctBy(door => door.isLocked).Count(), spots.DistinctBy(spot => spot.vent.Alive()).Count()));

        string Says(Component thing)
        {
            Tooltips.Instance!.HideTooltip();
            FindInteractableObjects.Instance.HoverEnter(thing.Object);
            run.Frames(2);
            return string.Join('|', Tooltips.Instance.AllBelow<Label>().Select(label => label.Text));
        }
    }

    [Fact]
    public void What_a_locker_says_goes_when_something_else_is_pointed_at()
    {
        using var run = new TestRun("Level_Outpost");
        run.UntilOrdersAreTaken();
        FogOfWarManager.Instance!.Recalculate(revealAll: true);
        var locker = Scenes.All<HidingSpot>().Find(spot => !spot.vent.Alive())!;
        Point(locker);
        Assert.True(locker.Get<Tooltip>()!.IsShowing);
        Point(locker.ExternalTile!);
        Assert.False(locker.Get<Tooltip>()!.IsShowing);

        void Point(Component thing)
        {
            FindInteractableObjects.Instance.HoverEnter(thing.Object);
            run.Frames(2);
        }
    }

    [Fact]
    public void A_tooltip_goes_with_its_thing_when_the_view_moves_on()
    {
        using var run = new TestRun("Level_Outpost");
        var locker = Scenes.All<HidingSpot>().Find(spot => !spot.vent.Alive())!;
        locker.Below<Tooltip>()!.ShowToolip();
        run.Frames(1);
        var away = Away();

        LookAtPointCam.Instance.LookAtPoint += new Vector3(3, 0, 2);
        run.Frames(2);

        Assert.Equal(0, Vector2.Distance(away, Away()), 1f);

        Vector2 Away() => (Tooltips.Instance!.Panel!.Position - Camera.Main!.ToScreen(locker.Transform.Position)).AsVector2();
    }

    /// <summary>Those for whom it makes way may stand right beside the thing.</summary>
    [Fact]
    public void A_tooltip_leaves_its_thing_in_sight()
    {
        using var run = new TestRun("Level_1_Mission01");
        run.UntilOrdersAreTaken();
        FogOfWarManager.Instance!.Recalculate(revealAll: true);
        foreach (var spot in Scenes.All<HidingSpot>())
        {
            LookAtPointCam.Instance.LookAtPoint = spot.Transform.Position + 4 * Vector3.UnitZ;
            run.Seconds(0.7f);
            run.Point(Camera.Main!.ToScreen(spot.Transform.Position + Vector3.UnitY).AsVector2());
            run.Frames(1);
            spot.Below<Tooltip>()!.ShowToolip();
            Assert.False(FreePlace.Of(Tooltips.Instance!.Panel!).Overlaps(FreePlace.OfThing(spot.Object).Single()));
        }
    }

    [Fact]
    public void A_tooltip_leaves_the_biomass_to_be_read_that_a_door_costs()
    {
        using var run = new TestRun("Level_Outpost");
        run.UntilOrdersAreTaken();
        run.Point(new(Screen.Width * 0.7f, Screen.Height * 0.75f));
        run.Frames(1);
        Door.doors[0].unlockedTooltip!.ShowToolip();
        Assert.False(FreePlace.Of(Tooltips.Instance!.Panel!).Overlaps(FreePlace.Of((RectTransform)Scenes.Object("Screen/Biomass")!.Transform)));
    }

    [Fact]
    public void What_a_guard_is_leaves_to_be_read_what_striking_him_does_and_costs()
    {
        using var run = Raid.Begin("Level_Outpost");
        var matriarch = LifeformManager.Instance.Matriarch!;
        var (guard, veteran) = (Raid.Garrison.First(unit => unit.HasLabel("LowGuard")), Raid.Garrison.First(unit => unit.HasLabel("HighGuard")));
        foreach (var other in Raid.Garrison.Concat(Raid.Swarm).Except([matriarch, guard, veteran]))
            other.Exile();
        Put(guard, "9 5 90");
        Put(veteran, "12 5 270");
        foreach (var place in (string[])["8 4", "8 6", "10 6", "10 4", "11 6"])
        {
            Put(matriarch, place);
            run.LookRound();
            AssertReadable(run, matriarch, guard);
        }
    }

    [Fact]
    public void What_a_locked_door_is_leaves_its_price_to_be_read()
    {
        using var battle = new WaveRun().Enter("Saved/New");
        foreach (var door in Door.doors.FindAll(door => door.isLocked && FogOfWarManager.IsDoorVisible(door)))
            AssertReadable(battle.Run, WaveRun.Matriarch, door);
    }

    /// <summary>What an order about the thing would cost and do, which shows with the tooltip or after it.</summary>
    static void AssertReadable(TestRun run, Entity unit, Component thing)
    {
        FindInteractableObjects.Instance.ResetSelections();
        FindInteractableObjects.Instance.Select(unit.Object);
        run.PointAt(thing.Object);
        run.Seconds(0.5f);
        var told = FloorSign.PlacesSeenBy(Camera.Main!);
        told.AddRange(new[] { HUD.Instance!.damagePreview!.Place, HUD.Instance.doorUnlockCostPreview!.Place }.OfType<Bounds>());
        Assert.NotEmpty(told);
        Assert.DoesNotContain(told, FreePlace.Of(Tooltips.Instance!.Panel!).Overlaps);
    }

    [Fact]
    public void A_tooltip_covers_nobody_and_makes_way_for_a_note()
    {
        using var run = new TestRun("Level_Outpost");
        FogOfWarManager.Instance!.Recalculate(revealAll: true);
        run.Seconds(1);
        var units = SignSpacing.Units;
        Assert.True(units.Count > 5);
        foreach (var unit in units)
        {
            run.Point(unit.Centre.AsVector2());
            run.Frames(1);
            Scenes.First<HidingSpot>()!.Below<Tooltip>()!.ShowToolip();
            Assert.DoesNotContain(SignSpacing.Units, Place().Overlaps);
        }

        InfoNotificationManager.Tell("ui/battle/nothing_to_aim_at");
        run.Frames(2);
        var notes = InfoNotificationManager.Place!.Value;
        run.Point(notes.Centre.AsVector2());
        run.Frames(1);
        Scenes.First<HidingSpot>()!.Below<Tooltip>()!.ShowToolip();
        run.Frames(1);
        Assert.False(Place().Overlaps(notes));

        static Bounds Place() => FreePlace.Of(Tooltips.Instance!.Panel!);
    }

    /// <summary>The battle goes on behind it, and so does the pointer.</summary>
    [Fact]
    public void Under_the_end_screen_nothing_says_what_it_is()
    {
        using var run = new TestRun("Level_ZORV_HordeMap");
        WaveRun.Matriarch.Kill();
        run.Until(() => EndScreen.IsAnyOpen);
        FogOfWarManager.Instance!.Recalculate(revealAll: true);

        FindInteractableObjects.Instance.HoverEnter(WaveRun.Map.Sections[0].Below<HidingSpot>()!.Object);
        run.Seconds(3);

        Assert.Null(Tooltips.Instance!.Current);
    }
}
