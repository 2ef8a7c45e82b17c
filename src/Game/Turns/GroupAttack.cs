using Game.Abilities;

/// <summary>Lets the player give all aliens their orders first and carry them out at once.</summary>
public sealed class GroupAttack : Component
{
    /// <summary>Given to a unit to take its order back.</summary>
    public Ability? cancelGAAbility;

    /// <summary>Given to a unit that has an order.</summary>
    public Ability? GAState;
    public SceneObject? executionButton;
    public EndTurnButton? endTurnButton;
    public Toggle? groupAttackToggle;
    public CanvasGroup? groupAttackToggleCanvasGroup;

    /// <summary>The mode goes on or off for a unit.</summary>
    public readonly EventList<bool, Entity> onGroupAttack = new();

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static GroupAttack Instance { get; private set; } = null!;

    /// <summary>The mode is on.</summary>
    public bool globalGroupAttack { get; private set; }

    /// <summary>Units that an ability strengthens for the attack; that ability sees to the list.</summary>
    public List<Entity> buffedEntities { get; } = [];

    /// <summary>Units with an order, the first one first.</summary>
    public List<Entity> commandedEntities { get; } = [];

    protected override void OnCreate() => Instance = this;

    public void AddCommandedEntity(Entity entity) => throw new NotImplementedException();
    public void RemoveCommandedEntity(Entity entity) => commandedEntities.Remove(entity);
    public bool AreEntitiesMoving => throw new NotImplementedException();
    public void AddGAState(Entity entity) => throw new NotImplementedException();
    public void CancelEntityGA(Entity entity) => throw new NotImplementedException();

    /// <summary>The first unit has marked the second, and can still attack it.</summary>
    public static bool ValidConnection(Entity? marker, Entity? marked) => throw new NotImplementedException();

    public void ToggleGroupAttack(bool on) => throw new NotImplementedException();
    public void StartGroupAttack() => throw new NotImplementedException();
    public void CancelGroupAttack() => throw new NotImplementedException();
    public void UpdateGroupAttackUI() => throw new NotImplementedException();
}
