/// <summary>
/// A whole battle with the game's own units, in a small post: a hall, and a store behind a door in its north wall.
/// </summary>
sealed class Post : IDisposable
{
    const string level = """
        children:
          - Grid:
              extends: grid/Grid
              plan:
                drawing: |
                  +---+---+---+---+---+---+---+---+---+---+
                  | .L  s   s   s   s   s   s   s   s   s |
                  +   +   +   +   +   +   +   +   +   +   +
                  | s   s   s   s   s   s   s   s   s   s |
                  +---+---+-D-+---+---+---+---+---+---+---+
                  | h   h   h   h   h   h   h   h   h   h |
                  +   +   +   +   +   +   +   +   +   +   +
                  | h   h   h   h   h   h   h   h   h   h |
                  +   +   +   +   +   +   +   +   +   +   +
                  | h   h   h   h   h   h   h   h   h   h |
                  +---+---+---+---+---+---+---+---+---+---+
                rooms: { s: { floor: Metal }, h: { floor: Stone } }
                marks: { D: { extends: props/Door }, L: { extends: props/Locker, turn: 180 } }
        """;

    readonly TestContent content;

    /// <param name="cast">What stands in it, each as a line of a scene's children.</param>
    public Post(params string[] cast)
    {
        content = TestContent.Over(("scenes/Level_Post", string.Join("\n  - ", [level, .. cast])));
        Run = new("Level_Post");
        Log.Written += WatchForStalls;
        Rest();
    }

    public TestRun Run { get; private set; }

    public Entity this[string name] => LifeformManager.Instance.AllEntities.Find(unit => unit.Alive() && unit.Name == name)!;

    public static string Unit(string kind, int x, int y, int turn = 0, string more = "") =>
        $"{kind}: {{ extends: units/{kind}, at: [{x}, 0, {y}], turn: {turn}, components: [{more}] }}";

    /// <summary>Where a human is, and in which state: "3,1 Calm".</summary>
    public static string StateOf(Entity human) => $"{Trial.CellOf(human)} {human.unit!.alertState}";

    static void WatchForStalls(LogKind kind, string line)
    {
        if (kind == LogKind.Warning && line.StartsWith("Gave up", StringComparison.Ordinal))
            Log.Error($"A stall: {line}");
    }

    public void Rest()
    {
        Run.Frames(2);
        Run.Until(() => TurnManager.Instance.waitsForPlayer && !TurnManager.IsSomeoneDoingSomething, seconds: 90);
    }

    public void Do(Entity unit, SceneObject? action, Component target)
    {
        unit.Run(unit.actions!.DoAction(action, target.Object));
        Rest();
    }

    public void Walk(Entity unit, int x, int y) => Do(unit, DefaultActions.Instance.move, At(x, y));

    public void Turn(Entity unit, float heading)
    {
        unit.Transform.Rotation = Maths.Yaw(heading);
        unit.vision!.ForceUpdateVision();
        Rest();
    }

    public void EndTurn()
    {
        TurnManager.Instance.OnButtonPress();
        Run.Until(() => TurnManager.currentTurn == TurnManager.TurnType.Human);
        Rest();
    }

    public void Reload()
    {
        Run = Run.Reloaded();
        Rest();
    }

    public void Dispose()
    {
        Log.Written -= WatchForStalls;
        using (content)
            Run.Dispose();
    }
}
