/// <summary>Knows every unit of the battle, and takes the exiled ones out once they rest.</summary>
public sealed class LifeformManager : Component
{
    /// <summary>Real seconds for which one human has the word.</summary>
    const float talkingTime = 6;

    static LifeformManager? lm;

    readonly Timer talkTimer = new();

    /// <summary>Made when somebody asks.</summary>
    public static LifeformManager Instance => TheOne.WhenAsked(ref lm, nameof(LifeformManager));

    /// <summary>All units of the battle, in the order of their creation. Ask whether one still exists before using it.</summary>
    public List<Entity> AllEntities { get; } = [];
    public List<Entity> AlienEntities { get; } = [];
    public List<Entity> HumanEntities { get; } = [];

    /// <summary>The one human that may chatter now.</summary>
    public Entity? talkingEntity { get; private set; }

    /// <summary>The aliens that act: no piles, and no traps.</summary>
    public List<Entity> AlienCharacterEntities => AlienEntities.FindAll(alien => alien.Alive() && alien.Object.ActiveSelf
        && !alien.HasLabel("Pile") && !alien.HasLabel("ControllerTrap"));

    public Entity? Matriarch => AlienEntities.Find(alien => alien.Alive() && alien.labels.Contains("Matriarch"));

    public List<Entity> MovingEntities => AllEntities.FindAll(entity => entity.Alive() && entity.movement.IsMoving);

    public List<Entity> HumanEntitiesInVision => HumanEntities.FindAll(IsAliveAndVisible);

    public List<Entity> VisibleAliveEntities => AllEntities.FindAll(IsAliveAndVisible);

    static bool IsAliveAndVisible(Entity entity) => entity.Alive() && entity.IsAlive && entity.IsRendererVisible;

    /// <summary>Every unit calls this when it is created.</summary>
    public void AddEntity(Entity entity)
    {
        entity.arrival = AllEntities is [.., var last] ? last.arrival + 1 : 0;
        AllEntities.Add(entity);
        SideOf(entity)?.Add(entity);
    }

    /// <summary>A load makes the units in an order of its own.</summary>
    public void SortByArrival()
    {
        foreach (var units in (List<Entity>[])[AllEntities, AlienEntities, HumanEntities])
            units.SortByOrder(unit => unit.arrival);
    }

    /// <summary>Gives the word to any human in sight, or to nobody.</summary>
    public void ChangeWhoIsTalking()
    {
        talkingEntity = GameStateManager.IsOver ? null : Whim.Of(HumanEntitiesInVision);
        talkTimer.Start();
    }

    protected override void OnCreate() => TheOne.FirstWins(ref lm, this);

    protected override void OnFirstStep() => talkTimer.Start();

    protected override void OnLateStep()
    {
        if (InitialisationManager.initialising)
            return;
        if (talkTimer.TimeElapsed >= talkingTime)
            ChangeWhoIsTalking();
        for (var i = AllEntities.Count - 1; i >= 0; i--)
            if (AllEntities[i] is var entity && entity.Alive() && entity.isExiled && IsIdle(entity))
            {
                AllEntities.RemoveAt(i);
                SideOf(entity)?.Remove(entity);
                entity.Object.Destroy();
            }
    }

    static bool IsIdle(Entity entity) =>
        !(entity.abilities.Alive() && entity.abilities.HasAbilityInUse)
        && !(entity.actions.Alive() && entity.actions.activeActions.Count > 0);

    List<Entity>? SideOf(Entity entity) => entity.faction switch
    {
        Faction.Human => HumanEntities,
        Faction.Alien => AlienEntities,
        _ => null,
    };
}
