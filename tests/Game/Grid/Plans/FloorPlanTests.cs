public sealed class FloorPlanTests : IDisposable
{
    readonly TestRun run = new();
    readonly TestContent content = new(
        ("grid/Room", "components: [Room]"),
        ("grid/TileMarker", "tag: Tile"),
        ("grid/Wall", "layer: Vision"),
        ("grid/LowWall", "layer: LowVision"),
        ("grid/floors/Wood", ""),
        ("places/Cellar/Floor", ""),
        ("places/Cellar/Lining", ""),
        ("props/Door", "children: [Leaf]"),
        ("scenes/Good", """
            children:
              - Grid:
                  plan:
                    drawing: |
                      +---+---+---+
                      | a   aL| b |
                      +   +   +...+
                      | a   a D c |
                      +---+---+---+
                    rooms:
                      a: { name: Hall, floor: Wood }
                      b: { name: Store, floor: Wood, place: Cellar }
                      c: { name: Cellar, floor: Wood }
                    marks:
                      D: { extends: props/Door }
                      L: { name: Lamp, at: [0, 2, 0], turn: 45 }
            """),
        ("scenes/Bad", """
            children:
              - Grid:
                  plan:
                    drawing: |
                      +---+---+
                      | a | a |
                      +---+-D-+
                      | d   d |
                      +---+---+
                    rooms:
                      a: { floor: Wood }
            """));

    public void Dispose()
    {
        content.Dispose();
        run.Dispose();
    }

    [Fact]
    public void A_room_of_a_place_lines_its_high_walls_from_within()
    {
        Scenes.Load("Good");

        var linings = Scenes.Object("Store")!.Children.Where(child => child.Name == "Lining").Select(child => child.Transform).ToList();

        Assert.Equal(3, linings.Count);
        Assert.All(linings, lining => Assert.True(Maths.Nearly(lining.Position + lining.Forward / 2, new(2, 0, 1))));
    }

    [Fact]
    public void A_drawing_becomes_rooms_with_their_tiles_and_what_stands_between()
    {
        var grid = Building.Scene("Good").Roots[0];

        Assert.Empty(Content.Problems);
        Assert.Equal(["Hall", "Cellar", "Store", "Walls", "LowWalls", "Door"], grid.Children.Select(child => child.Name));
        var hall = grid.Find("Hall")!;
        Assert.Equal(TileMaterials.Materials.Wood, hall.Get<Room>()!.floorMaterial);
        Assert.Equal([new(0, 0, 0), new(1, 0, 0), new(0, 0, 1), new(1, 0, 1)],
            hall.Children.Where(child => child.Tag == "Tile").Select(tile => tile.Transform.Position));
        Assert.Equal(new Vector3(1, 2, 1), hall.Find("Lamp")!.Transform.Position);
        Assert.Equal(new Vector3(2, 0, 0), grid.Find("Door")!.Transform.Position);
        Assert.Equal(90, grid.Find("Door")!.Transform.Angles.Y, 3);
        Assert.All(grid.Find("Walls")!.Children, wall => Assert.Equal("Vision", Layers.NameOf(wall.Layer)));
        var low = Assert.Single(grid.Find("LowWalls")!.Children);
        Assert.Equal((new Vector3(2, 0, 0.5f), "LowVision"), (low.Transform.Position, Layers.NameOf(low.Layer)));
    }

    [Fact]
    public void What_a_drawing_gets_wrong_is_told_where_it_is_drawn()
    {
        Building.Scene("Bad");

        const string File = "content/scenes/Bad.yaml";
        Assert.Equal(
            [
                $"{File}:6:15: units walk freely within a room, also through this: let the letters differ",
                $"{File}:8:13: no room 'd'; nearest: a",
                $"{File}:7:17: no mark 'D'",
            ],
            Content.Problems);
        run.TakeErrors();
    }
}
