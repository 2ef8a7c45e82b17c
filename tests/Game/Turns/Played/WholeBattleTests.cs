using Game.Actions;
using Tarnwick;
using static TurnManager;

/// <summary>The outpost, played against the computer with the mouse alone.</summary>
public sealed class WholeBattleTests : IDisposable
{
    const int mostTurns = 25;

    readonly TestRun run = Raid.Begin("Level_Outpost");

    public void Dispose() => run.Dispose();

    static FindInteractableObjects Taps => FindInteractableObjects.Instance;
    static EnterRoomTrigger Checkpoint => Scenes.First<EnterRoomTrigger>(inactive: true)!;
    static bool IsOver => GameStateManager.Instance.currentGameState != GameState.InProgress;

    static List<Entity> Side(Faction faction) => LifeformManager.Instance.AllEntities
        .FindAll(unit => unit.Alive() && unit.IsAlive && unit.faction == faction && unit.labels.Contains($"{faction}")
            && !unit.HasAnyLabel(["Pile", "Remains"]));

    [Theory]
    [InlineData(99, GameState.Victory)]
    [InlineData(1, GameState.Loss)]
    public void A_headlong_rush_is_won_by_a_tough_swarm_and_lost_by_a_frail_one(int health, GameState end)
    {
        Side(Faction.Alien).ForEach(alien => alien.SetHealth(health));
        var attackers = new HashSet<Faction>();
        GlobalEventsManager.Instance.onEntityAttacked.Add((attacker, defender) =>
        {
            attackers.Add(attacker.faction);
            var number = $"{-defender.lastDamage!.Damage}";
            Assert.Contains(Scenes.All<FloatyText>(), text => text.textTMP!.Text == number || text.textTMP.Text == "DODGED");
        });

        for (var turn = 0; turn < mostTurns && !IsOver; turn++)
            Hunt();

        Assert.Equal(end, GameStateManager.Instance.currentGameState);
        Assert.Equal([Faction.Human, Faction.Alien], attackers.Order());
        run.Until(() => (end == GameState.Victory ? WinScreen.Instance.ui : LoseScreen.Instance.ui)!.Active);
    }

    [Fact]
    public void A_headlong_rush_costs_aliens_of_ordinary_health()
    {
        var swarm = Side(Faction.Alien);
        var story = new List<string>();
        GlobalEventsManager.Instance.onEntityAttacked.Add((attacker, defender) => story.Add($"Turn {Instance.turnsPassed}: "
            + $"{attacker.Name} at {Trial.CellOf(attacker)} leaves {defender.Name} {defender.health.data.Value}"));

        for (var turn = 0; turn < mostTurns && !IsOver; turn++)
            Hunt();

        Assert.True(IsOver);
        Assert.True(swarm.Except(Side(Faction.Alien)).Any(), $"Nobody fell. {string.Join("; ", story)}");
    }

    void Hunt()
    {
        run.Until(() => IsOver || Instance.waitsForPlayer && !IsSomeoneDoingSomething, seconds: 90);
        foreach (var unit in Side(Faction.Alien))
            // Up to a door, through it, and at what is behind.
            for (var deeds = 0; deeds < 3 && !IsDecided && unit.IsAlive; deeds++)
                Act(unit, Side(Faction.Human));
        if (IsDecided)
            run.Until(() => IsOver, seconds: 10);
        else
            HoldEndTurn();
    }

    static bool IsDecided =>
        Side(Faction.Human).Count == 0 || LifeformManager.Instance.Matriarch.OrNone() is not { IsAlive: true };

    void Act(Entity unit, List<Entity> enemies)
    {
        if (enemies.Where(enemy => CanStrike(unit, enemy)).MinBy(enemy => enemy.health.data.Value).OrNone() is { } prey)
            Strike(unit, prey);
        else if (unit.HasAA && StepTowards(unit, enemies).OrNone() is { } goal)
            Walk(unit, goal);
        else if (unit.CurrentTile!.linkedDoor.OrNone() is { state: Door.DoorState.Closed, isLocked: false } door)
            Open(unit, door);
    }

    static bool CanStrike(Entity unit, Entity enemy) => unit.MainAttack.OrNone() is { } attack && Attack.CanPay(unit, attack)
        && FogOfWarManager.SwarmerSeeTile(enemy.CurrentTile) && Attack.PathToAttack(unit, enemy, attack) is not null;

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
        var wasPassed = Checkpoint.triggered;
        Confirm();
        // The first step into the hall ends a walk.
        if (Checkpoint.triggered == wasPassed && unit.IsAlive)
            Assert.Equal(goal, unit.CurrentTile);
    }

    void Strike(Entity unit, Entity prey)
    {
        Select(unit);
        Tap(prey);
        Assert.True(HUD.Instance!.damagePreview!.uiParent!.Active, $"{unit} is promised no hit on {prey}.");
        var wasPassed = Checkpoint.triggered;
        Confirm();
        Assert.False(unit.HasAA && unit.IsAlive && Checkpoint.triggered == wasPassed, $"{unit} didn't strike {prey}.");
    }

    void Open(Entity unit, Door door)
    {
        Select(unit);
        Tap(door);
        Confirm();
        Assert.NotEqual(Door.DoorState.Closed, door.state);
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
        run.Until(() => IsOver || !IsSomeoneDoingSomething, seconds: 20);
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
        float[] heights = thing is not Tile ? [0.5f, 0.8f, 1.2f, 0.2f] : [0], sides = [0, -0.25f, 0.25f, -0.45f, 0.45f];
        var places = from x in sides from z in sides from y in heights select thing.Transform.Position + new Vector3(x, y, z);
        // Not on its very edge, which the camera's last drift would take from under the pointer.
        Vector2[] around = [new(0, 0), new(-3, 0), new(3, 0), new(0, -3), new(0, 3)];
        return places.Select(place => (Vector2?)PixelOf(place))
            .FirstOrDefault(pixel => around.All(aside => IsAt(pixel!.Value + aside)));

        bool IsAt(Vector2 at) => at is { X: > 0, Y: > 0 } && at.X < Screen.Width && at.Y < Screen.Height && !Interface.At(at).Alive()
            && Camera.Main!.RayAt(at) is var ray
            && Physics.Ray(ray.From, ray.Direction, out var hit, 100, Layers.Mask([.. Taps.mask]))
            && (hit.Object == thing.Object || thing is not Tile && hit.Object.HasAncestor(thing.Object));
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

    void HoldEndTurn()
    {
        // The button is away while anybody is busy.
        run.Seconds(1);
        run.Point(Hand.MiddleOf(Scenes.All<EndTurnButton>().Single()));
        Signals.Press(Key.MouseLeft);
        run.Until(() => currentTurn == TurnType.Human);
        Signals.Release(Key.MouseLeft);
    }
}
