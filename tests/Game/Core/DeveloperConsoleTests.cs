using Tarnwick;

public sealed class DeveloperConsoleTests : IDisposable
{
    const string Level = """
        children:
          - Grid:
              extends: grid/Grid
              plan:
                drawing: |
                  +---+---+---+---+   +
                  | a   a D b   b | .V
                  +---+---+   +   +   +
                          | b   b | .V
                  +   +   +---+---+   +
                rooms: { a: {}, b: {} }
                marks: { D: { extends: props/Door }, V: { extends: props/Vent, turn: 270 } }
          - Alien: { extends: units/Grunt, at: [0, 0, 1] }
        """;

    readonly TestContent content;
    readonly TestRun run;

    public DeveloperConsoleTests()
    {
        content = TestContent.Over(("scenes/Level_Test", Level));
        run = new();
        DeveloperConsole.isAllowed = true;
        run.Open("Level_Test");
        run.Press(Key.F1);
    }

    public void Dispose()
    {
        using (content)
            run.Dispose();
    }

    [Fact]
    public void By_commands_a_unit_walks_through_a_door_hides_crawls_comes_out_and_dies()
    {
        var unit = Scenes.First<Entity>()!;
        var doors = 0;
        GlobalEventsManager.Instance.onDoorOpened.Add((_, _) => doors++);

        Enter("Alien.Puppet.points = 20; Alien.Puppet.previewTo = 1 1");
        Assert.Equal(new IntVector2(1, 1), PathPrediction.Instance.EndTile!.pathNode.Cell);
        Enter("Alien.Puppet.walkTo = 2 1; Alien.Puppet.hideAt = 4 1; Alien.Puppet.crawlTo = 4 0");
        Assert.Equal((1, new Vector3(4, 0, 0)), (doors, unit.hidingSpot!.Transform.Position));
        Enter("Alien.Puppet.walkTo = 2 0; Alien.Puppet.hurt = 1");
        Assert.Equal(new(2, 0), unit.CurrentTile!.pathNode.Cell);
        Assert.Equal(unit.health.max.Value - 1, unit.health.data.Value);
        Enter("Alien.Puppet.hurt = 99");

        Assert.False(unit.IsAlive);
    }

    [Fact]
    public void Mistakes_are_answered_and_the_line_comes_back_to_be_mended()
    {
        var console = Scenes.First<DeveloperConsole>()!;

        Enter("Alien.Entity.faction = Cat; Alien.Puppet.walkTo = 9 9");
        Assert.Contains("'Cat' was not found", console.answers.Text);
        Assert.Contains("Alien can't walk to 9 9", console.answers.Text);
        run.Press(Key.Up);
        Assert.StartsWith("Alien.Entity.faction", console.line.Text);
        run.Press(Key.Escape);

        Assert.False(console.panel.Active);
        Assert.Equal(TurnManager.TurnType.Alien, TurnManager.currentTurn);
    }

    void Enter(string commands)
    {
        run.Type(commands);
        run.Press(Key.Enter);
        run.Until(() => Scenes.First<Puppet>().OrNone() is not { IsBusy: true }, seconds: 30);
        run.Frames(1);
    }
}
