using Game.Actions;
using Tarnwick;
using static TurnManager;

/// <summary>The outpost, played on both sides with the mouse alone: the test only reads the battle.</summary>
public sealed class WholeBattleTests : IDisposable
{
    const int mostTurns = 40;

    readonly TestRun run = new("Level_Outpost", bothSides: true);

    public void Dispose() => run.Dispose();

    static FindInteractableObjects Taps => FindInteractableObjects.Instance;
    static bool IsOver => GameStateManager.Instance.currentGameState != GameState.InProgress;

    static List<Entity> Side(Faction faction) => LifeformManager.Instance.AllEntities
        .FindAll(unit => unit.Alive() && unit.IsAlive && unit.faction == faction && unit.labels.Contains($"{faction}")
            && !unit.HasAnyLabel(["Pile", "Remains"]));

    [Fact]
    public void The_swarm_takes_the_outpost_against_guards_who_shoot_back()
    {
        var attackers = new HashSet<Faction>();
        GlobalEventsManager.Instance.onEntityAttacked.Add((attacker, defender) =>
        {
            attackers.Add(attacker.faction);
            var number = $"{-defender.lastDamage!.Damage}";
            Assert.Contains(Scenes.All<FloatyText>(), text => text.textTMP!.Text == number || text.textTMP.Text == "DODGED");
        });

        for (var turn = 0; turn < mostTurns && !IsOver; turn++)
            Play(turn % 2 == 0 ? TurnType.Alien : TurnType.Human);

        Assert.Equal(GameState.Victory, GameStateManager.Instance.currentGameState);
        Assert.Equal([Faction.Human, Faction.Alien], attackers.Order());
        run.Until(() => WinScreen.Instance.ui!.Active);
    }

    /// <summary>The aliens hunt. The humans hold their posts, and shoot at all but the Matriarch.</summary>
    void Play(TurnType turn)
    {
        var (own, other) = turn == TurnType.Alien ? (Faction.Alien, Faction.Human) : (Faction.Human, Faction.Alien);
        run.Until(() => currentTurn == turn && Instance.waitsForPlayer, seconds: 10);
        foreach (var unit in Side(own))
        {
            var enemies = Side(other).FindAll(enemy => enemy != LifeformManager.Instance.Matriarch);
            if (enemies.Where(enemy => CanStrike(unit, enemy)).MinBy(enemy => enemy.health.data.Value).OrNone() is { } prey)
                Strike(unit, prey);
            else if (own == Faction.Alien && StepTowards(unit, enemies).OrNone() is { } goal)
                Walk(unit, goal);
        }
        if (Side(other).Count == 0)
            run.Until(() => IsOver);
        else
            HoldEndTurn(turn);
    }

    static bool CanStrike(Entity unit, Entity enemy) => unit.MainAttack.OrNone() is { } attack
        && Attack.PathToAttack(unit, enemy, attack)?.Count is { } tiles && (unit.faction == Faction.Alien || tiles == 1);

    /// <summary>The last free tile that it can pay for, on the shortest way to an enemy.</summary>
    static Tile? StepTowards(Entity unit, List<Entity> enemies) => enemies
        .Select(enemy => unit.movement.GetPath(unit.CurrentTile!.pathNode, enemy.CurrentTile!.pathNode,
            (from, to) => !Door.IsDoorBlocking(from.gridObject, to.gridObject, unit)))
        .OfType<List<PathNode>>()
        .MinBy(way => way.Count)
        ?.Skip(1).LastOrDefault(node => CanWalk(unit, node)).OrNone()?.tile;

    static bool CanWalk(Entity unit, PathNode goal) => unit.movement.GetPath(unit.CurrentTile!.pathNode, goal,
        (from, to) => EntityMovement.AllowMove(from, to, unit, true, false, false, unit.ap.data.Value)) is not null;

    void Walk(Entity unit, Tile goal)
    {
        Select(unit);
        Tap(goal);
        Assert.Equal(goal, PathPrediction.Instance.EndTile);
        var checkpoint = Scenes.First<EnterRoomTrigger>()!;
        var wasPassed = checkpoint.triggered;
        Confirm();
        // The first step into the hall ends a walk.
        if (checkpoint.triggered == wasPassed)
            Assert.Equal(goal, unit.CurrentTile);
    }

    void Strike(Entity unit, Entity prey)
    {
        Select(unit);
        Tap(prey);
        Assert.True(HUD.Instance!.damagePreview!.uiParent!.Active, $"{unit} is promised no hit on {prey}.");
        Confirm();
        Assert.False(unit.HasAA, $"{unit} didn't strike {prey}.");
    }

    void Select(Entity unit)
    {
        if (Taps.Selectable != unit.Object)
            Tap(unit);
        Assert.Equal(unit.Object, Taps.Selectable);
    }

    /// <summary>A second click, without moving the mouse.</summary>
    void Confirm()
    {
        run.Press(Key.MouseLeft);
        run.Until(() => !IsSomeoneDoingSomething, seconds: 20);
    }

    void Tap(Component thing)
    {
        WaitForCamera();
        for (var drags = 0; drags < 8 && PixelOn(thing) is null; drags++)
            DragTowards(thing);
        run.Click(PixelOn(thing) ?? throw new InvalidOperationException($"{thing} can't be clicked."));
        run.Seconds(0.3f);
        Assert.Equal(thing.Object, Taps.Interactable);
    }

    void WaitForCamera()
    {
        for (Vector3? before = null; before != Camera.Main!.Transform.Position; run.Frames(6))
            before = Camera.Main.Transform.Position;
    }

    /// <summary>Where it is on the screen with no button and no other figure before it.</summary>
    static Vector2? PixelOn(Component thing)
    {
        float[] heights = thing is Entity ? [0.5f, 0.8f, 1.2f, 0.2f] : [0], sides = [0, -0.25f, 0.25f, -0.45f, 0.45f];
        var places = from x in sides from z in sides from y in heights select thing.Transform.Position + new Vector3(x, y, z);
        return places.Select(place => (Vector2?)PixelOf(place)).FirstOrDefault(pixel =>
            pixel is { X: > 0, Y: > 0 } at && at.X < Screen.Width && at.Y < Screen.Height && !Interface.At(at).Alive()
            && Camera.Main!.RayAt(at) is var ray
            && Physics.Ray(ray.From, ray.Direction, out var hit, 100, Layers.Mask([.. Taps.mask]))
            && (hit.Object.Above<Entity>().OrNone()?.Object.OrNone() ?? hit.Object) == thing.Object);
    }

    static Vector2 PixelOf(Vector3 place) => Camera.Main!.ToScreen(place).AsVector2();

    /// <summary>Pulls the floor with the right button, so that the thing comes nearer to the middle.</summary>
    void DragTowards(Component thing)
    {
        var middle = new Vector2(Screen.Width, Screen.Height) / 2;
        run.Point(middle);
        Signals.Press(Key.MouseRight);
        run.Frames(1);
        run.Point(middle + Vector2.Clamp(middle - PixelOf(thing.Transform.Position), -middle / 2, middle / 2));
        Signals.Release(Key.MouseRight);
        WaitForCamera();
    }

    void HoldEndTurn(TurnType turn)
    {
        run.Point(Hand.MiddleOf(Scenes.All<EndTurnButton>().Single()));
        Signals.Press(Key.MouseLeft);
        run.Until(() => currentTurn != turn);
        Signals.Release(Key.MouseLeft);
    }
}
