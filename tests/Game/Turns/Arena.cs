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

    /// <summary>A figure that does as the test says.</summary>
    const string Puppet = """
        parameters: { CanMove: { Bool: true }, TurnsToFix: Int, InteractAnimation: Float,
          MechRotation: Float, AlertState: Int, IdleState: Int, IsActor: Bool, GetHurt: Trigger }
        layers: { Base: { states: { Idle: } } }
        """;

    readonly DrawnLevel level;

    public Arena(string drawing = Room, string marks = "{}")
    {
        level = new(drawing, marks, ("animators/Puppet", Puppet));
        var managers = new SceneObject("Managers");
        managers.Add<GameStateManager>();
        managers.Add<Reactions>();
        Actions = managers.Add<DefaultActions>();
        Actions.move = Template<MoveAction>();
        Actions.attack = Template<Attack>();
        Actions.enterHidingSpot = Template<EnterHidingSpot>();
        Actions.exitHidingSpot = Template<ExitHidingSpot>();
    }

    public DefaultActions Actions { get; }

    /// <summary>Gives every unit that is placed more components, before it comes to life.</summary>
    public Action<SceneObject>? Equip { get; set; }

    public PathNode this[int x, int y] => level[x, y];

    public static SceneObject Template<T>(bool isPersistent = false) where T : BasicAction, new()
    {
        var template = new SceneObject(typeof(T).Name, new Transform());
        template.Add<T>().isPersistent = isPersistent;
        return template;
    }

    /// <summary>Makes it a side's turn, without the turn's start.</summary>
    public static void Turn(TurnManager.TurnType turn) =>
        typeof(TurnManager).GetProperty(nameof(TurnManager.currentTurn))!.SetValue(null, turn);

    /// <summary>Something that stands on a tile.</summary>
    public T Put<T>(int x, int y) where T : Component, new() => level.Place<T>(x, y);

    public Entity Place(int x, int y, Faction faction, int points = 9, bool hasFigure = false)
    {
        var made = new SceneObject($"{faction}", level.Grid.Object);
        made.SetActive(false);
        made.Transform.Position = new(x, 0, y);
        var unit = made.Add<Entity>();
        (unit.faction, unit.labels) = (faction, [$"{faction}"]);
        unit.turn = faction == Faction.Human ? TurnManager.TurnType.Human : TurnManager.TurnType.Alien;
        made.Add<GridObject>();
        made.Add<EntityActions>();
        var looks = made.Add<EntityAnimationConfig>();
        if (hasFigure)
        {
            looks.modelPrefab = new("Puppet", new Transform());
            looks.modelPrefab.Add<Animator>();
            looks.animatorController = Engine.Content.Get<StateMachine>("animators/Puppet");
        }
        made.Add<EntityVision>().angle.Value = 360;
        made.Add<AttackConfig>().damage = 3;
        made.Add<Unit>();
        Equip?.Invoke(made);
        // Others see it the moment it appears, and must not take it for a body.
        unit.health.max.baseValue = unit.health.data.baseValue = 10;
        made.SetActive(true);
        unit.SetHealth(10);
        unit.SetActionPoints(points);
        unit.SetAttackActions(1);
        unit.UpdateGridObjects();
        EntityVision.UpdateAllVision(_ => true);
        return unit;
    }

    public List<PathNode> Path(params (int X, int Y)[] cells) => [.. cells.Select(cell => this[cell.X, cell.Y])];

    /// <summary>Lets a unit act, and answers how it says that it went.</summary>
    public static List<ActionResultStatus> Tell(Entity unit, SceneObject? action, object? target)
    {
        var results = new List<ActionResultStatus>();
        unit.Run(unit.actions!.DoAction(action, target, result => results.Add(result.actionResultStatus), overrideGA: false));
        return results;
    }

    /// <summary>Lets a unit do something to its end.</summary>
    public void Do(Entity unit, SceneObject? action, object? target = null)
    {
        var deed = unit.Run(unit.actions!.DoAction(action, target, overrideGA: false));
        Until(() => deed.IsDone);
    }

    public void Until(Func<bool> test, float seconds = 10)
    {
        for (var frames = (int)(seconds * 60); frames > 0 && !test(); frames--)
            Frames(1);
        Assert.True(test(), $"Still not so after {seconds} s.");
    }

    public void Frames(int count) => level.Frames(count);
    public List<string> TakeErrors() => level.Run.TakeErrors();
    public void Dispose() => level.Dispose();
}
