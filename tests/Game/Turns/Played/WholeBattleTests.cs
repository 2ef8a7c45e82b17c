using Game.Actions;
using Tarnwick;
using static TurnManager;

/// <summary>The outpost, played against the computer with the mouse alone.</summary>
public sealed class WholeBattleTests : IDisposable
{
    const int mostTurns = 25;

    readonly TestRun run = Raid.Begin("Level_Outpost");
    readonly PointerOrders mouse;

    public WholeBattleTests() => mouse = new(run);

    public void Dispose() => run.Dispose();

    static EnterRoomTrigger Checkpoint => Scenes.First<EnterRoomTrigger>(inactive: true)!;
    static bool IsOver => GameStateManager.Instance.currentGameState != GameState.InProgress;

    static List<Entity> Side(Faction faction) => LifeformManager.Instance.AllEntities
        .FindAll(unit => unit.Alive() && unit.IsAlive && unit.faction == faction && unit.labels.Contains($"{faction}")
            && !unit.HasAnyLabel(["Pile", "Remains"]));

    [Theory]
    [InlineData(99, GameState.Victory)]
    [InlineData(4, GameState.Loss)]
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
        var screen = (end == GameState.Victory ? WinScreen.Instance : (EndScreen)LoseScreen.Instance).ui!;
        run.Until(() => screen.Active);
        if (end == GameState.Loss)
            Assert.Contains(LifeformManager.Instance.Matriarch!.lastDamage.Attacker!.Get<Entity>()!.DisplayName,
                screen.Below<Verdict>()!.Get<Label>()!.Text);
    }

    [Fact]
    public void A_headlong_rush_costs_aliens_of_ordinary_health()
    {
        var before = Health();
        var story = new List<string>();
        GlobalEventsManager.Instance.onEntityAttacked.Add((attacker, defender) => story.Add($"Turn {Instance.turnsPassed}: "
            + $"{attacker.Name} at {Trial.CellOf(attacker)} leaves {defender.Name} {defender.health.data.Value}"));

        for (var turn = 0; turn < mostTurns && !IsOver; turn++)
            Hunt();

        Assert.True(IsOver);
        Assert.True(Health() < before * 4 / 5, $"{Health()} of {before} are left. {string.Join("; ", story)}");

        static int Health() => Side(Faction.Alien).Sum(alien => alien.health.data.Value);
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
            mouse.EndTurn();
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
            mouse.Open(unit, door);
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
        mouse.Select(unit);
        run.PointAt(goal.Object);
        Assert.Equal(goal, PathPrediction.Instance.EndTile);
        var wasPassed = Checkpoint.triggered;
        mouse.Walk(unit, goal);
        // The first step into the hall ends a walk.
        if (Checkpoint.triggered == wasPassed && unit.IsAlive)
            Assert.Equal(goal, unit.CurrentTile);
    }

    void Strike(Entity unit, Entity prey)
    {
        mouse.Select(unit);
        run.PointAt(prey.Object);
        Assert.True(HUD.Instance!.damagePreview!.uiParent!.Active, $"{unit} is promised no hit on {prey}.");
        var wasPassed = Checkpoint.triggered;
        mouse.Strike(unit, prey);
        Assert.False(unit.HasAA && unit.IsAlive && Checkpoint.triggered == wasPassed, $"{unit} didn't strike {prey}.");
    }
}
