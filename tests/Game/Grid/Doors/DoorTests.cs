using static Door.DoorState;

public sealed class DoorTests : IDisposable
{
    // Side A is (1, 1), side B (2, 1).
    const string Rooms = """
        +---+---+---+---+
        | a   a D b   b |
        +   +   +   +   +
        | a   a | b   b |
        +---+---+---+---+
        """;

    readonly Arena arena = new(Rooms, "{ D: { extends: props/Door } }");
    readonly Door door = Door.doors.Single();
    readonly List<string> heard = [];

    public DoorTests()
    {
        Arena.Turn(TurnManager.TurnType.Alien);
        arena[1, 1].tile.tileFOW.RevealTile();
        door.onOpened.Add(() => heard.Add("asked"));
        door.onClosed.Add(() => heard.Add("closed"));
        News.onDoorStateChanged.Add(changed => heard.Add($"{changed.state}"));
        News.onDoorOpened.Add((_, unit) => heard.Add($"opened for {unit.OrNone()?.Name}"));
    }

    public void Dispose() => arena.Dispose();

    static GlobalEventsManager News => GlobalEventsManager.Instance;
    float LeafHeight => door.Below<DoorAnimation>()!.Transform.LocalPosition.Y;

    List<string> Signs => [.. door.AllBelow<Transform>().Select(part => part.Name)
        .Where(name => name is "Locked" or "Unlocked").Distinct()];

    void Walk(Entity unit, params (int, int)[] cells) => arena.Do(unit, arena.Actions.move, arena.Path(cells));

    [Fact]
    public void It_is_open_before_the_step_and_closes_behind()
    {
        var alien = arena.Place(0, 1, Faction.Alien);
        News.onDoorOpened.Add((_, _) => heard.Add($"leaf {LeafHeight}, unit {alien.Transform.Position.X}"));

        Walk(alien, (0, 1), (1, 1), (2, 1), (3, 1));

        // The walk doesn't wait for the leaf to come back.
        Assert.Equal(Closing, door.state);
        arena.Until(() => door.state == Closed);
        Assert.Equal(["asked", "Open", "opened for Alien", "leaf -1.5, unit 1", "Closing", "Closed", "closed"], heard);
        Assert.Equal((0, null), (LeafHeight, door.entityAtDoor));
    }

    [Theory]
    [InlineData(TurnManager.TurnType.Alien, 1)]
    [InlineData(TurnManager.TurnType.Human, 0)]
    public void Only_on_the_aliens_turn_is_it_heard_to_open(TurnManager.TurnType turn, int noises)
    {
        new SceneObject("Hearing").Add<HearingSystem>().soundRanges =
            [new() { soundRangeEnum = door.soundRangeEnum, soundRange = 2 }];
        var sources = new List<SceneObject>();
        arena.Place(3, 1, Faction.Human).events.onSoundHeard.Add((source, _, _) => sources.Add(source));
        Arena.Turn(turn);

        Walk(arena.Place(1, 1, Faction.Alien), (1, 1), (2, 1));

        Assert.Equal(Enumerable.Repeat(door.Object, noises), sources);
    }

    [Fact]
    public void Who_comes_to_a_door_that_is_closing_opens_it_anew()
    {
        Walk(arena.Place(0, 1, Faction.Alien), (0, 1), (1, 1), (2, 1), (3, 1));
        Assert.Equal(Closing, door.state);
        heard.Clear();

        Walk(arena.Place(1, 1, Faction.Alien), (1, 1), (2, 1));

        Assert.Equal(["asked", "Open", "opened for Alien"], heard);
    }

    [Theory]
    [InlineData("Alien", 10, Open)]
    [InlineData("Alien", 0, Closing)]
    [InlineData("Remains", 10, Closing)]
    public void Who_lives_and_stands_in_the_doorway_holds_it_open(string label, int health, Door.DoorState after)
    {
        var walker = arena.Place(1, 1, Faction.Alien);
        Walk(walker, (1, 1), (2, 1));
        var other = arena.Place(1, 1, Faction.Alien);
        other.labels = [label];
        other.health.data.Value = health;

        Walk(walker, (2, 1), (3, 1));

        Assert.Equal(after, door.state);
    }

    [Theory]
    [InlineData(false, Closed)]
    [InlineData(true, Open)]
    public void The_end_of_a_turn_closes_it_on_anybody_unless_it_is_locked(bool isLocked, Door.DoorState after)
    {
        Walk(arena.Place(1, 1, Faction.Alien), (1, 1), (2, 1), (1, 1));
        Assert.Equal(Open, door.state);
        door.isLocked = isLocked;

        News.onEndTurn.Raise(TurnManager.TurnType.Human);
        arena.Frames(60);

        Assert.Equal(after, door.state);
    }

    [Theory]
    [InlineData(Closed, false, Faction.Alien, true)]
    [InlineData(Closed, true, Faction.Human, false)]
    [InlineData(Closing, true, Faction.Alien, false)]
    [InlineData(Opening, true, Faction.Alien, true)]
    [InlineData(Open, true, Faction.Alien, true)]
    [InlineData(Open, false, Faction.Mirage, false)]
    public void Ways_lead_through_it_as_lock_and_side_allow(Door.DoorState state, bool isLocked, Faction side, bool passes)
    {
        (door.CurrentState, door.isLocked) = (state, isLocked);
        var unit = arena.Place(0, 0, side);

        Assert.Equal((passes, passes), (HasWay(arena[0, 0], arena[3, 0]), HasWay(arena[3, 0], arena[0, 0])));

        bool HasWay(Tarnwick.PathNode from, Tarnwick.PathNode to) => unit.movement.GetPath(from, to,
            (a, b) => EntityMovement.AllowMove(a, b, unit, false, false, false, null)) != null;
    }

    [Fact]
    public void One_that_is_locked_stops_who_is_on_the_way_to_it()
    {
        var alien = arena.Place(0, 0, Faction.Alien);
        alien.events.onReachTile.Add((_, _) => door.Lock());

        Walk(alien, (0, 0), (0, 1), (1, 1), (2, 1));

        Assert.Equal(arena[1, 1].tile, alien.CurrentTile);
    }

    [Fact]
    public void Aliens_are_announced_as_they_come_to_the_locked_door_and_leave_it()
    {
        door.Lock();
        News.onEntityAtDoor.Add((unit, _, isThere) => heard.Add($"{unit.Name} {isThere}"));
        var (alien, human) = (arena.Place(0, 1, Faction.Alien), arena.Place(3, 1, Faction.Human));
        arena.Frames(2);
        heard.Clear();

        Walk(human, (3, 1), (2, 1));
        Walk(alien, (0, 1), (1, 1));
        Assert.Equal(alien, door.entityAtDoor);
        News.onEntitySpawned.Raise(alien);
        Walk(alien, (1, 1), (1, 0));
        Assert.Equal(["Alien True", "Alien True", "Alien False"], heard);

        door.Unlock();
        Walk(alien, (1, 0), (1, 1));
        Assert.Equal(3, heard.Count);

        door.Lock();
        News.onEntitySpawned.Raise(alien);
        Assert.Equal("Alien True", heard[^1]);
        Assert.Equal(4, heard.Count);
    }

    [Fact]
    public void The_latest_order_wins_and_a_repeated_one_changes_nothing()
    {
        door.OpenCinematic();
        arena.Frames(20);
        Assert.InRange(LeafHeight, -1.4f, -0.1f);
        door.Close();
        arena.Frames(60);
        Assert.Equal(["Closing", "Closed", "closed"], heard);

        door.Lock();
        door.OpenCinematic();
        arena.Frames(20);
        door.Open(null);
        arena.Until(() => door.state == Open);
        Assert.False(door.isLocked);
    }

    [Theory]
    [InlineData(TileVisibilityState.Visible, "Creak Slam")]
    [InlineData(TileVisibilityState.Shroud, "")]
    public void The_player_hears_it_only_where_it_is_seen(TileVisibilityState fog, string sounds)
    {
        arena[1, 1].tile.tileFOW.fowState = fog;
        var audio = door.Get<DoorAudio>()!;
        // The mix tells of names that it doesn't know.
        (audio.DoorOpenAudio, audio.DoorCloseAudio) = (new("Creak"), new("Slam"));
        var posted = new List<string>();
        Action<LogKind, string> listen = (_, line) => posted.AddRange(line.Split('\'').Intersect(["Creak", "Slam"]));
        Log.Written += listen;

        door.OpenCinematic();
        door.Close();

        Log.Written -= listen;
        Assert.Equal(sounds, string.Join(" ", posted));
    }

    [Fact]
    public void Unseen_it_is_open_at_once()
    {
        arena[1, 1].tile.tileFOW.ShroudTile();

        door.OpenCinematic();
        arena.Frames(1);

        Assert.Equal((Open, -1.5f), (door.state, LeafHeight));
    }

    [Theory]
    [InlineData(Closing, Closed, 0)]
    [InlineData(Opening, Open, -1.5f)]
    [InlineData(Open, Open, -1.5f)]
    public void A_door_that_was_saved_on_its_way_has_arrived(Door.DoorState saved, Door.DoorState loaded, float height)
    {
        door.CurrentState = saved;

        _ = door.OnPostLoad();
        Assert.Equal(loaded, door.state);
        arena.Frames(5);

        Assert.Equal((loaded, height), (door.state, LeafHeight));
    }

    [Theory]
    [InlineData(false, Faction.Human | Faction.Alien, "Unlocked", "Unlocked")]
    [InlineData(true, Faction.Human | Faction.Alien, "Locked", "Unlocked")]
    [InlineData(false, Faction.Human, "Locked", "Locked")]
    [InlineData(true, Faction.Human, "Locked", "Locked")]
    public void It_looks_locked_as_long_as_aliens_cannot_pass(bool isLocked, Faction allowed, string before, string after)
    {
        (door.isLocked, door.allowedFactions) = (isLocked, allowed);
        door.lockedTooltip = new SceneObject("Tip").Add<Tooltip>();

        _ = door.OnPostLoad();
        Assert.Equal([before], Signs);
        Assert.Equal(before == "Locked", door.lockedTooltip.Object.Active);

        door.Unlock();
        Assert.Equal([after], Signs);
        Assert.Equal(after == "Locked", door.lockedTooltip.Object.Active);
    }

    [Fact]
    public void A_second_set_up_renews_its_links_and_doubles_nothing()
    {
        door.CurrentState = Open;
        arena[1, 1].RemoveMoveConnection(arena[2, 1]);

        door.OnDoorInit();

        Assert.True(arena[1, 1].IsConnected(arena[2, 1]));
        Assert.Single(Door.doors);
        Assert.Single(door.attachedRoomA!.roomDoors);
        Assert.Single(door.Object.GetAll<DoorLockEffects>());
        door.CurrentState = Closed;
        Assert.Equal(0, door.doorObject!.Transform.LocalPosition.Y);
        Walk(arena.Place(1, 1, Faction.Alien), (1, 1), (2, 1));
        Assert.Single(heard, "asked");
    }

    [Fact]
    public void A_wide_door_leads_straight_and_diagonally_across()
    {
        door.doorWidth = 2;
        door.GenerateSides();
        arena.Frames(1);

        door.OnDoorInit();

        Assert.All([arena[1, 0], arena[1, 1]],
            from => Assert.True(from.IsConnected(arena[2, 0]) && arena[2, 1].IsConnected(from)));
        Assert.Equal(arena[1, 0].tile, door.GetOtherTile(arena[2, 0].tile));
        Assert.Null(door.GetOtherTile(arena[0, 0].tile));
        Assert.Equal(arena[1, 0].Cell, door.GetTileRelativeWorld(new(1, 0, -1)));
    }

    [Theory]
    [InlineData(true, 0.5f)]
    [InlineData(false, 1.5f)]
    public void It_waits_for_a_clip_to_end_but_no_more_than_a_second_too_long(bool clipTells, float seconds)
    {
        using var content = new TestContent(
            ("clips/Rise", $"{{ at: [0, 0.5], events: [{(clipTells ? "{ at: 0.5, call: DoorAnimationEnd }" : "")}] }}"),
            ("animators/Gate", """
                parameters: { DoorOpen: Bool }
                layers: { Base: { states: { Shut: { next: { Up: { when: DoorOpen, over: 0 } } }, Up: { clip: clips/Rise } } } }
                """),
            ("props/Gate", "components: [Door, Animator: { machine: animators/Gate }, DoorAnimator]"));
        var gate = Templates.Get("props/Gate")!.Copy().Get<Door>()!;
        gate.OnDoorInit();
        arena.Frames(1);
        var start = Time.Now;

        gate.OpenCinematic();
        arena.Until(() => gate.state == Open);

        Assert.InRange(Time.Now - start, seconds, seconds + 0.1);
    }
}
