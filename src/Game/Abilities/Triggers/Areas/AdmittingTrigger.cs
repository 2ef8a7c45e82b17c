namespace Game.Abilities.Triggers;

/// <summary>Keeps count of who has come into its area and who has left it again.</summary>
public abstract class AdmittingTrigger : AreaTrigger
{
    [Flags]
    public enum ActivationRestrictions { NoRestriction = 1, OncePerTurn = 2, OncePerUnit = 4 }

    /// <summary>A step from one of its tiles to another counts as coming in, for who isn't counted yet.</summary>
    public bool everyTile;

    /// <summary>When it looks at who has come and gone: as a step begins, as it ends, or when a door opens.</summary>
    public EventTiming eventTiming = EventTiming.EndMoving;

    /// <summary>The template of what is taken from who leaves.</summary>
    [GameSave] public Ability? abilityToRemove;

    /// <summary>The template of what is given to who comes.</summary>
    [GameSave] public Ability? abilityToAdd;

    /// <summary>
    /// How often it sets off; a unit's one time is also used up by a step outside, and comes back only with OncePerTurn.
    /// </summary>
    public ActivationRestrictions activationRestrictions =
        ActivationRestrictions.NoRestriction | ActivationRestrictions.OncePerTurn | ActivationRestrictions.OncePerUnit;

    [GameSave] protected readonly List<Entity> triggeredEntities = [];
    [GameSave] protected bool triggeredThisTurn;

    protected List<Entity> entitiesWithinAoE { get; } = [];

    public override TargetType[] ReturnedTargets => [TargetType.TriggerTarget, TargetType.Attacker];
    public override string PlainEnglish => Describe("enters", everyTile);

    bool IsOncePerTurn => activationRestrictions.HasFlag(ActivationRestrictions.OncePerTurn);

    protected override void Init()
    {
        if (eventTiming.HasFlag(EventTiming.BeginMoving))
            Listen(Bus.onEntityBeginMoveTile, OnEntityMoved);
        if (eventTiming.HasFlag(EventTiming.EndMoving))
            Listen(Bus.onEntityReachedTile, OnEntityMoved);
        if (eventTiming.HasFlag(EventTiming.OnDoorOpen))
            Listen(Bus.onDoorOpened, DoorOpenTrigger);
        Listen(Bus.onStartTurn, ResetRestrictions);
        Listen(Bus.onEntitySpawned, EnterIfInside);
    }

    /// <summary>Whether a step that ends outside is taken as leaving.</summary>
    protected abstract bool IsLeaving(Tile from);

    /// <param name="targets">The unit and its tile; none when it wasn't admitted.</param>
    protected abstract void OnArrival(List<Target> targets);

    public void OnEntityMoved(Entity mover, Tile from, Tile to)
    {
        if (!mover.Alive() || !from.Alive() || !to.Alive() || User.HasLabel("Not Consumable"))
            return;
        if (mover == User)
            OnOwnerMoved();
        else if (!Covers(to))
        {
            if (IsLeaving(from))
                OnExitedArea(mover);
        }
        else if (everyTile || !Covers(from))
            OnEnteredArea(mover, to);
    }

    void OnOwnerMoved()
    {
        entitiesWithinAoE.FindAll(unit => !Covers(unit.CurrentTile)).ForEach(OnExitedArea);
        foreach (var unit in Inside.ConvertAll(found => found.Get<Entity>()).Living())
            OnEnteredArea(unit, unit.CurrentTile);
    }

    void EnterIfInside(Entity unit)
    {
        if (unit.Alive() && Covers(unit.CurrentTile))
            OnEnteredArea(unit, unit.CurrentTile);
    }

    void DoorOpenTrigger(Door door, Entity? opener)
    {
        if (door.Alive() && opener.Alive() && door.AreGridObjectsEachSide(opener.centerGridObject, User.centerGridObject))
            EnterIfInside(opener);
    }

    void OnEnteredArea(Entity unit, Tile? tile)
    {
        if (entitiesWithinAoE.Contains(unit))
            return;
        // Who stands right before its user's hiding place bars the way out: he counts once he is beside that.
        if (User.movement.OrNone() is { IsHidingSpotExitObstructed: true } || !Inside.Contains(unit.Object) || !PassRestrictions(unit))
        {
            OnArrival([]);
            return;
        }
        triggeredThisTurn = true;
        entitiesWithinAoE.Add(unit);
        Give(abilityToAdd, unit);
        OnArrival([new(unit.Object, TargetType.Attacker), new(tile.OrNone()?.Object, TargetType.TriggerTarget)]);
    }

    void OnExitedArea(Entity unit)
    {
        if (!PassRestrictions(unit))
            return;
        entitiesWithinAoE.Remove(unit);
        TakeAway(abilityToRemove, unit);
    }

    bool PassRestrictions(Entity unit)
    {
        if (!activationRestrictions.HasFlag(ActivationRestrictions.OncePerUnit))
            return !(IsOncePerTurn && triggeredThisTurn);
        if (triggeredEntities.Contains(unit))
            return false;
        triggeredEntities.Add(unit);
        return true;
    }

    void ResetRestrictions(TurnManager.TurnType turn)
    {
        if (!IsOncePerTurn)
            return;
        triggeredEntities.Clear();
        triggeredThisTurn = false;
    }
}

/// <summary>Sets off for each unit that comes into its area: that is the attacker, and its tile the trigger's target.</summary>
public sealed class AreaOfEffectTrigger : AdmittingTrigger
{
    protected override bool IsLeaving(Tile from) => true;

    protected override void OnArrival(List<Target> targets)
    {
        if (targets.Count > 0)
            OnTrigger(targets);
    }
}
