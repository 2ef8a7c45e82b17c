using Game;

public sealed class VentTests : IDisposable
{
    // West, Middle and East share the duct in the south; the opening in (3, 2) belongs to another system.
    const string Ducts = """
        +---+---+---+---+---+
        | a   a   a   a   a |
        +---+---+---+---+---+
          .V      .V  .O  .V
        +   +   +   +   +   +
          .       .       .
        +   +   +   +   +   +
          .   .   .   .   .
        +   +   +   +   +   +
        """;

    readonly Arena arena = new(Ducts,
        "{ V: { extends: props/Vent }, O: { extends: props/Vent, components: [Vent: { systemIndex: Two }] } }");

    readonly Vent west = At(0), middle = At(2), foreign = At(3), east = At(4);

    public VentTests()
    {
        Arena.Turn(TurnManager.TurnType.Alien);
        arena[0, 3].tile.tileFOW.RevealTile();
        arena.Frames(1);
    }

    public void Dispose() => arena.Dispose();

    static Vent At(int x) => Vent.allVents.Single(vent => vent.Transform.Position.X == x);

    Entity Hide(Vent vent, int points)
    {
        var alien = arena.Place((int)vent.Transform.Position.X, 3, Faction.Alien, points + 1);
        arena.Do(alien, arena.Actions.enterHidingSpot, vent.Object);
        return alien;
    }

    static VentConnection Way(Vent from, Vent to) => from.connections.Single(connection => connection.OtherVent == to);

    static string Sign(Vent vent) => vent.ventUI.apCostCanvas!.enabled
        ? string.Join(" ", vent.AllBelow<Label>().Where(label => label.enabled).Select(label => label.Text))
        : "";

    static string Pieces(VentConnection way) => string.Join(", ", way.pathUIElements.Where(piece => piece.Active)
        .Select(piece => $"{piece.Transform.Position.X} {piece.Transform.Position.Z} {piece.Name["Duct".Length]}"));

    [Fact]
    public void Openings_are_joined_by_their_system_and_a_save_keeps_what_it_brought()
    {
        Assert.Equal([west, middle, east], west.connections.Select(connection => connection.OtherVent));
        Assert.Equal(foreign, Assert.Single(foreign.connections).OtherVent);

        west.connections = [new() { otherHidingSpot = east.hidingSpot }];
        _ = west.OnPostLoad();
        Assert.Equal(east, Assert.Single(west.connections).OtherVent);
    }

    [Fact]
    public void Who_walks_to_an_opening_stays_outside_when_another_has_crawled_there_meanwhile()
    {
        var crawler = Hide(west, points: 2);
        arena[2, 3].tile.tileFOW.RevealTile();
        var walker = arena.Place(1, 3, Faction.Alien);
        var results = Arena.Tell(walker, arena.Actions.enterHidingSpot, middle.Object);
        arena.Frames(5);

        Assert.True(west.EnterTransferSystem(Way(west, middle)));
        arena.Until(() => results.Count > 0);

        Assert.Equal((crawler, null, arena[2, 3].tile), (middle.hidingSpot.occupier, walker.hidingSpot, walker.CurrentTile));
    }

    [Fact]
    public void An_opening_that_comes_or_goes_leaves_the_others_listed()
    {
        var added = Templates.Get("props/Vent")!.Copy().Get<Vent>()!;
        foreign.Object.DestroyNow();

        Assert.Equal([west, middle, east, added], Vent.allVents);
    }

    [Theory]
    [InlineData(2, false, true)]
    [InlineData(1, false, false)]
    [InlineData(2, true, false)]
    public void A_crawl_to_a_free_opening_costs_two_points(int points, bool isTaken, bool arrives)
    {
        if (isTaken)
            Hide(east, 0);
        var alien = Hide(west, points);

        Assert.False(west.EnterTransferSystem(Way(west, west)));
        Assert.Equal(arrives, west.EnterTransferSystem(Way(west, east)));

        var spot = (arrives ? east : west).hidingSpot;
        Assert.Equal((spot, alien, spot.InternalTile), (alien.hidingSpot, spot.occupier, alien.CurrentTile));
        Assert.Equal((arrives ? 0 : points, !arrives), (alien.ap.data.Value, west.hidingSpot.occupier.Alive()));
    }

    [Fact]
    public void Nobody_is_sent_through_the_ducts_in_the_other_sides_turn()
    {
        var alien = Hide(west, 2);
        Arena.Turn(TurnManager.TurnType.Human);

        west.OnCommand(east.Object);

        Assert.Equal((west.hidingSpot, 2), (alien.hidingSpot, alien.ap.data.Value));
    }

    [Fact]
    public void Who_has_crawled_looks_out_into_the_room_there()
    {
        var alien = Hide(west, 2);
        alien.vision!.range.Value = 1;

        west.EnterTransferSystem(Way(west, east));

        Assert.Equal([arena[3, 3].tile, arena[4, 3].tile], alien.vision.lastVisionData!.allVisionTiles);
    }

    [Fact]
    public void The_selected_opening_shows_its_ways_through_the_ducts_and_their_price()
    {
        Hide(middle, 0);
        Hide(west, 2);

        west.OnSelect();
        Assert.Equal("0 1 S, 0 0 L, 1 0 S, 2 0 S, 3 0 S, 4 0 L, 4 1 S", Pieces(Way(west, east)));
        Assert.Equal(["", "", "", "Crawl 2 AP"], new[] { west, middle, foreign, east }.Select(Sign));

        west.OnDeselect();
        Assert.Equal(("", ""), (Pieces(Way(west, east)), Sign(east)));

        west.OnSelect();
        Assert.Equal(7, Way(west, east).pathUIElements.Count(piece => piece.Active));

        east.ventUI.DisplayUI();
        Assert.Equal(("4 1 S, 4 0 R, 3 0 S, 2 0 R, 2 1 S", "Free"), (Pieces(Way(east, middle)), Sign(east)));
    }

    [Fact]
    public void No_way_is_offered_to_an_opening_that_a_purge_has_burnt()
    {
        Hide(west, 2);
        east.hidingSpot.ExternalTile!.tileFOW.PurgeTile();

        west.OnSelect();

        Assert.Equal(("", "", "Crawl 2 AP"), (Pieces(Way(west, east)), Sign(east), Sign(middle)));
        Assert.False(west.EnterTransferSystem(Way(west, east)));
    }

    [Theory]
    [InlineData(TurnManager.TurnType.Human, TileVisibilityState.Visible)]
    [InlineData(TurnManager.TurnType.Alien, TileVisibilityState.Shroud)]
    public void Nothing_shows_on_the_humans_turn_or_in_the_fog(TurnManager.TurnType turn, TileVisibilityState fog)
    {
        Hide(west, 2);
        Arena.Turn(turn);
        west.hidingSpot.ExternalTile!.tileFOW.fowState = fog;

        west.OnSelect();

        Assert.Equal((false, ""), (west.isSelected, Pieces(Way(west, east))));
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(1, false)]
    public void The_way_pointed_at_rises_and_quickens_and_lights_up_for_who_can_pay(int points, bool lightsUp)
    {
        Hide(west, points);
        west.OnSelect();
        var (pointed, other) = (Way(west, middle), Way(west, east));

        middle.OnHoverEnter();
        arena.Frames(60);

        Assert.True(Height(pointed) > Height(other));
        Assert.Equal(3.3f, pointed.pathFlowTime, 0.01f);
        Assert.Equal(2, other.pathFlowTime, 0.01f);
        Assert.Equal((lightsUp, lightsUp, false), (middle.ventUI.glowImage!.enabled, IsLit(pointed), IsLit(other)));

        middle.OnHoverExit();
        Assert.True(Height(pointed) < Height(other));
        Assert.False(middle.ventUI.glowImage.enabled);

        static float Height(VentConnection way) => way.pathUIElements[0].Transform.Position.Y;
        static bool IsLit(VentConnection way) => way.look!.VectorOf("_FlowColour") == new Vector4(1, 0, 0, 1);
    }

    [Fact]
    public void Who_sits_inside_sees_the_floor_before_it_and_knows_of_the_other_openings()
    {
        Hide(middle, 0);

        middle.ventUI.RevealConnections();

        Assert.Equal(
            [TileVisibilityState.Visible, TileVisibilityState.Blackout, TileVisibilityState.Shroud],
            new[] { middle, foreign, east }.Select(vent => vent.hidingSpot.ExternalTile!.tileFOW.fowState));
    }
}
