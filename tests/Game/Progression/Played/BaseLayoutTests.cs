using Game;
using Tarnwick.Saving;
using ZORV_HORDE.Environment;
using ZORV_HORDE.Waves;

/// <summary>What the wave map must offer wherever a game begins.</summary>
public sealed class BaseLayoutTests
{
    static EnvironmentManager Map => EnvironmentManager.Instance!;

    /// <summary>With the Matriarch.</summary>
    static int LargestSwarm => PlayerState.Instance.MetaData!.GameplayData!.totalPlayerUnits + 1;

    [Fact]
    public void Every_section_can_be_the_first_with_a_round_to_walk_staff_to_eat_and_more_entrances_than_a_swarm_can_bar()
    {
        using var run = AllOpen();

        var largestWave = PlayerState.Instance.MetaData!.LevelData!.SelectMany(level => level.waves)
            .Max(wave => wave.weightedUnitsToSpawn + wave.chancedUnits.Count + wave.bossUnits.Count);

        Assert.Equal(6, Map.Sections.Count);
        // Attacks and taps ask a tile for its door.
        Assert.All(Door.doors.Living(), door => Assert.All(door.sideA.Concat(door.sideB), step => Assert.Equal(door, step.tile!.linkedDoor)));
        Assert.All(Map.Sections, section =>
        {
            var reached = Reached(TileAt(section.MatriachSpawnPoint!), section);
            var entrances = section.Sides.SelectMany(side => side.SectionA == section ? side.leftSP : side.rightSP).ToList();
            var staff = section.civilians.Select(civilian => civilian.Transform);
            var stops = section.patrolRoute!.route.Select(stop => stop.Transform);
            var hides = section.AllBelow<HidingSpot>().Select(spot => spot.externalPoint!);
            var mouths = section.AllBelow<Vent>().ConvertAll(vent => vent.hidingSpot.externalPoint!.Position);

            // Who came last may still stand where the next would come in.
            Assert.InRange(entrances.Count, Math.Max(LargestSwarm + 1, 2 * largestWave), 99);
            // A duct saves a good part of the way through the section.
            Assert.Contains(mouths, mouth => mouths.Exists(other => Vector3.Distance(mouth, other) >= 5));
            Assert.True(staff.Count() >= 2 && stops.Count() >= 4 && hides.Count() >= 4, section.Name);
            Assert.All(entrances.Select(point => point.Transform).Concat(staff).Concat(stops).Concat(hides),
                place => Assert.True(reached.Contains(TileAt(place)), $"Nobody gets to {place.Position}."));
        });
    }

    [Fact]
    public void Nobody_who_stands_still_walls_off_the_others()
    {
        using var run = AllOpen();

        Assert.All(Map.Sections, section =>
        {
            var all = Reached(TileAt(section.MatriachSpawnPoint!), section);
            var plugs = all.Where(plug => Reached(all.First(tile => tile != plug), section, plug).Count < all.Count - 1);
            Assert.Empty(plugs.Select(plug => plug.Transform.Position));
        });
    }

    [Fact]
    public void Two_who_stand_beside_the_Matriarch_where_she_begins_do_not_shut_her_in()
    {
        using var run = AllOpen();

        Assert.All(Map.Sections, section =>
        {
            var start = TileAt(section.MatriachSpawnPoint!);
            var beside = start.pathNode.movementConnections.Select(link => link.tile).ToList();
            Assert.All(beside, one => Assert.All(beside, other =>
                Assert.True(Reached(start, section, one, other).Count > 9, $"{section.Name}: {one.Transform.Position}, {other.Transform.Position}")));
        });
    }

    [Fact]
    public void The_camera_can_cross_a_border_that_is_bought()
    {
        using var run = new TestRun(SaveManager.HordeScene);
        var door = Map.Sections.SelectMany(section => section.Sides).First(IsForSale).Doors[0];
        door.Unlock();
        // First the game shows the Matriarch.
        run.Seconds(3);

        foreach (var doorstep in (Vector3[])[door.sideA[0].Transform.Position, door.sideB[0].Transform.Position])
        {
            var seen = CameraBoundsLimiter.ToShow(doorstep);
            CycleUnitsCam.Instance.PanCameraToPointTime(seen);
            run.Seconds(1);
            Assert.Equal(seen, LookAtPointCam.Instance.LookAtPoint);
        }
    }

    [Fact]
    public void A_view_of_the_Matriarch_shows_no_darkness_wherever_she_begins()
    {
        using var run = AllOpen();
        var quads = Tarnwick.Grid.Instance.Object.Find("BlackoutQuads")!.AllBelow<SpriteRenderer>();

        Assert.All(Map.Sections, section =>
        {
            LookAtPointCam.Instance.LookAtPoint = section.MatriachSpawnPoint!.Position;
            var corners = from x in (float[])[0, Screen.Width]
                          from y in (float[])[0, Screen.Height]
                          select Camera.Main!.RayAt(new(x, y)).AtHeight(0)!.Value;
            // Only the first fifth of each lets the ground through.
            Assert.All(corners, corner => Assert.All(quads, quad => Assert.True(quad.Transform.ToLocal(corner).Y < -0.3f)));
        });
    }

    [Fact]
    public void Of_a_shut_section_the_bare_walls_are_seen_until_it_is_bought_also_after_a_load()
    {
        using var battle = new WaveRun().Enter("Saved/New");
        Map.Sections.SelectMany(section => section.Sides).First(IsForSale).Doors[0].Unlock();
        Check();
        // The next turn is saved.
        battle.Run.EndTurn();
        battle.Restart();
        battle.Enter("Saved/Continue");
        Check();

        static void Check()
        {
            Assert.Equal(2, Map.Sections.Count(section => section.isUnlock));
            Assert.All(Map.Sections, section => Assert.Equal(section.isUnlock, !Scenes.Object($"{section.Name} unseen").Alive()));
        }
    }

    [Fact]
    public void With_all_sections_bought_the_waves_come_through_the_exits()
    {
        using var run = new TestRun(SaveManager.HordeScene);
        while (Map.Sections.SelectMany(section => section.Sides).FirstOrDefault(IsForSale).OrNone() is { } border)
            border.Doors[0].Unlock();
        var free = new List<Transform>();
        WaveManager.Instance!.spawns.ForEach(point => point.GetAllValidSpawnPositions(free));

        Assert.Equal(6, Map.totalSectionUnlocked);
        Assert.InRange(free.Distinct().Count(), LargestSwarm + 1, 99);
        Assert.DoesNotContain(Door.doors.Living(), door => door.isLocked);
    }

    static bool IsForSale(Side side) => side.Object.Active && !side.IsUnlocked;

    static TestRun AllOpen()
    {
        var run = new TestRun(SaveManager.HordeScene);
        Map.Sections.ForEach(section => section.Open());
        run.Frames(2);
        return run;
    }

    static Tile TileAt(Transform place) => Tarnwick.Grid.Instance.GetGridObject<Tile>(place.Position)!;

    static HashSet<Tile> Reached(Tile start, Section section, params Tile[] plugs)
    {
        var reached = new HashSet<Tile> { start };
        for (var open = new Queue<Tile>(reached); open.TryDequeue(out var tile);)
            foreach (var link in tile.pathNode.movementConnections)
                if (link.tile.CurrentRoom.OrNone()?.CurrentSection == section && !plugs.Contains(link.tile) && reached.Add(link.tile))
                    open.Enqueue(link.tile);
        return reached;
    }
}
