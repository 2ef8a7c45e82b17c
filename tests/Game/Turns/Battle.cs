using Game.Abilities;
using Tarnwick;

/// <summary>A battle without a level: its clock, its turns and its reactions, and the units that a test puts in.</summary>
sealed class Battle : IDisposable
{
    readonly TestRun run = new();

    public Battle()
    {
        var managers = new SceneObject("Managers");
        // The test says when it starts.
        managers.Add<InitialisationManager>().enabled = false;
        InitialisationManager.initialising = false;
        managers.Add<GlobalEventsManager>();
        managers.Add<GameStateManager>();
        managers.Add<EffectInstanceManager>();
        managers.Add<Camera>();
        managers.Add<FindInteractableObjects>();
        managers.Add<TimeManager>();
        managers.Add<Reactions>();
        managers.Add<TurnManager>();
    }

    public static TurnManager Turns => TurnManager.Instance;
    public static Reactions Reactions => Reactions.Instance;

    /// <summary>What the units did, in order.</summary>
    public List<string> Heard { get; } = [];

    /// <summary>Starts it, up to the point where the player can act.</summary>
    public void Start()
    {
        InitialisationManager.Instance.onGameStartEvery.Raise();
        run.Frames(3);
    }

    public void EndTurn()
    {
        Turns.OnButtonPress();
        run.Until(() => TurnManager.currentTurn == TurnManager.TurnType.Human, seconds: 1);
    }

    public Entity Alien(string name) => Unit(name, Faction.Alien, TurnManager.TurnType.Alien);

    /// <param name="turn">The steps of its every turn; without them nobody plays it.</param>
    public Entity Human(string name, int priority = 0, Func<Entity, IEnumerator>? turn = null)
    {
        var human = Unit(name, Faction.Human, TurnManager.TurnType.Human);
        human.turnPriority = priority;
        if (turn != null)
            human.Object.Add<Mind>().Turn = turn;
        return human;
    }

    Entity Unit(string name, Faction faction, TurnManager.TurnType turn)
    {
        var made = new SceneObject(name);
        made.SetActive(false);
        made.Add<GridObject>();
        var unit = made.Add<Entity>();
        made.Add<EntityCommands>().isControllable = faction == Faction.Alien;
        (unit.faction, unit.turn) = (faction, turn);
        made.SetActive(true);
        unit.SetHealth(1);
        unit.events.onTurnStart.Add(() => Heard.Add($"{name} starts"));
        unit.events.onTurnEnd.Add(() => Heard.Add($"{name} ends"));
        return unit;
    }

    /// <summary>A reaction that takes a tenth of a second.</summary>
    public Reaction Reaction(Component owner, string name, int priority = 0,
        OverwritePriority overwrites = OverwritePriority.None) => new()
        {
            name = name,
            owner = owner,
            primaryPriority = priority,
            overwritePriority = overwrites,
            reaction = Briefly,
        };

    IEnumerator Briefly(Reaction reaction)
    {
        Heard.Add(reaction.name);
        yield return Wait.Seconds(0.1f);
        Heard.Add($"{reaction.name} done");
    }

    public void Frames(int count) => run.Frames(count);
    public void Seconds(float seconds) => run.Seconds(seconds);
    public void Until(Func<bool> test, float seconds = 5) => run.Until(test, seconds);
    public List<string> TakeErrors() => run.TakeErrors();
    public void Dispose() => run.Dispose();

    sealed class Mind : EntityAI
    {
        public Func<Entity, IEnumerator> Turn = null!;

        public override IEnumerator DoTurn(Entity entity) => Turn(entity);
    }
}
