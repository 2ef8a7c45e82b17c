using Game;
using Game.Actions;
using Tarnwick;

/// <summary>A drawn level with units that walk and strike as the battle's own do.</summary>
sealed class Arena : IDisposable
{
    public const string Room = """
        +---+---+---+---+---+---+
        | a   a   a   a   a   a |
        +   +   +   +   +   +   +
        | a   a   a   a   a   a |
        +   +   +   +   +   +   +
        | a   a   a   a   a   a |
        +---+---+---+---+---+---+
        """;

    readonly DrawnLevel level;

    public Arena(string drawing = Room, string marks = "{}")
    {
        level = new(drawing, marks);
        Actions.move = Template<MoveAction>();
        Actions.attack = Template<Attack>();
    }

    public DefaultActions Actions { get; } = new SceneObject("Actions").Add<DefaultActions>();
    public PathNode this[int x, int y] => level[x, y];

    public static SceneObject Template<T>() where T : BasicAction, new()
    {
        var template = new SceneObject(typeof(T).Name, new Transform());
        template.Add<T>();
        return template;
    }

    public Entity Place(int x, int y, Faction faction, int points = 9)
    {
        var made = new SceneObject($"{faction}", level.Grid.Object);
        made.Transform.Position = new(x, 0, y);
        made.Add<GridObject>();
        made.Add<EntityActions>();
        made.Add<EntityAnimationConfig>();
        made.Add<EntityVision>();
        made.Add<AttackConfig>().damage = 3;
        var unit = made.Add<Entity>();
        made.Add<Unit>();
        (unit.faction, unit.turn) = (faction, faction == Faction.Human ? TurnManager.TurnType.Human : TurnManager.TurnType.Alien);
        unit.SetHealth(10);
        unit.SetActionPoints(points);
        unit.SetAttackActions(1);
        unit.UpdateGridObjects();
        return unit;
    }

    public List<PathNode> Path(params (int X, int Y)[] cells) => [.. cells.Select(cell => this[cell.X, cell.Y])];

    /// <summary>Lets a unit act, and answers how it said it went.</summary>
    public List<ActionResultStatus> Tell(Entity unit, SceneObject? action, object? target)
    {
        var results = new List<ActionResultStatus>();
        unit.Run(unit.actions!.DoAction(action, target, result => results.Add(result.actionResultStatus)));
        return results;
    }

    public void Until(Func<bool> test, float seconds = 10)
    {
        for (var frames = (int)(seconds * 60); frames > 0 && !test(); frames--)
            level.Frames(1);
        Assert.True(test(), $"Still not so after {seconds} s.");
    }

    public void Frames(int count) => level.Frames(count);

    public void Dispose() => level.Dispose();
}
