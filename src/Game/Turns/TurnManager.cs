/// <summary>
/// The battle's loop: the aliens' turn, which is the player's, then the humans', until somebody has won.
/// </summary>
public sealed class TurnManager : Component
{
    public enum TurnType { None, Human, Alien, Any }

    /// <summary>Rounds that are over.</summary>
    [GameSave] public int turnsPassed;

    /// <summary>Rounds in a row in which the announcer kept silent.</summary>
    [GameSave] public int turnsWithoutPA;

    /// <summary>Turns that the player has begun.</summary>
    [GameSave] public int playerTurnsTaken;

    /// <summary>How long the button must be held to end the turn, in seconds.</summary>
    public float endtime = 1.5f;

    /// <summary>Shown while it is held.</summary>
    public CanvasGroup? endTurnBanner;
    public Picture? endTurnProgressFill;

    /// <summary>Whose turn it is.</summary>
    public static TurnType currentTurn { get; private set; }

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static TurnManager Instance { get; private set; } = null!;

    /// <summary>Turns of either side; a save doesn't keep it.</summary>
    public int turnCount { get; private set; }

    /// <summary>Those whose turn it is, in the order in which they act.</summary>
    public List<Entity> levelEntities { get; private set; } = [];

    /// <summary>The unit that is being played by the computer.</summary>
    public Entity? currentEntity { get; private set; }
    public Entity? lastSelectedEnt { get; private set; }

    protected override void OnCreate() => Instance = this;

    public void StartTimer() => throw new NotImplementedException();
    public void ResetTimer() => throw new NotImplementedException();

    /// <summary>Ends the player's turn, unless something forbids it.</summary>
    public void OnButtonPress() => throw new NotImplementedException();
    public void Reselect(SceneObject? _selectable) => throw new NotImplementedException();

    public static bool IsValidTurn(TurnType turn) =>
        turn == currentTurn || turn == TurnType.Any && currentTurn != TurnType.None;

    /// <summary>
    /// Somebody reacts, dies, acts or uses an ability. Whoever wants to start something asks this first.
    /// </summary>
    public static bool IsSomeoneDoingSomething =>
        IsSomeoneReacting || LifeformManager.Instance.AllEntities.Exists(IsEntityDoingSomething);

    public static bool IsEntityDoingSomething(Entity? entity)
    {
        if (!entity.Alive())
            return false;
        // Between its last hit and its end as a pile, or out of play.
        if (!entity.IsAlive && !entity.isExiled && !entity.labels.Contains("Pile"))
            return true;
        if (entity.isExiled || !entity.Object.Active)
            return false;
        if (IsEntityUsingAbility(entity))
            return true;
        return entity.actions.Alive()
            && (!entity.isGroupAttacking && entity.actions.action.OrNone() is { inUse: true }
                || entity.actions.ActionInUse.Alive());
    }

    public static bool IsSomeoneUsingAnAbility =>
        IsSomeoneReacting || LifeformManager.Instance.AllEntities.Exists(IsEntityUsingAbility);

    public static bool IsEntityUsingAbility(Entity? entity) =>
        entity.Alive() && entity.abilities.Alive() && entity.abilities.HasAbilityInUse;

    /// <summary>Some unit has an order for the group attack, or carries one out.</summary>
    public static bool IsSomeoneGroupAttacking => LifeformManager.Instance.AllEntities
        .Exists(entity => entity.Alive() && entity.actions.Alive() && entity.actions.action.Alive());

    /// <summary>No alien has action points left; likewise attack actions.</summary>
    public static bool IsAPDrained => !LifeformManager.Instance.AlienCharacterEntities.Exists(alien => alien.HasAP);
    public static bool IsAADrained => !LifeformManager.Instance.AlienCharacterEntities.Exists(alien => alien.HasAA);

    static bool IsSomeoneReacting => Reactions.Instance.Alive() && Reactions.Instance.IsReacting;
}
