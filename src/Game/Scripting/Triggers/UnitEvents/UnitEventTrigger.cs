/// <summary>
/// Goes off when one kind of thing happens to the units that it watches. Each kind has its settings in a field of its own.
/// </summary>
public sealed class UnitEventTrigger : Trigger, IChecked
{
    public enum EventTypeEnum
    {
        Dies, Spawns, GainsHealth, LosesHealth, Attacks, UsesAbility = 6, BeginsDialogue, FinishesDialogue, IsSelected,
        IsDeselected, EntersHidingSpot, GainsAbility, LosesAbility, Sees, IsConsumed, ExitsHidingSpot, BecomesInvisible,
        BecomesVisible, HearsSound, ChangesAlertState, IsHit, IsExiled, StartsTurn, MovedTiles,
    }

    /// <summary>How the units are chosen: friendly are the aliens, enemies all others.</summary>
    public UnitTypeEnum unitType;

    /// <summary>The units, when they are Specific.</summary>
    public List<Entity> entities = [];

    /// <summary>The units have one of these, when they go by Label; with none listed, all count.</summary>
    [UnitLabel] public List<string> targetLabels = [];

    /// <summary>Only a living unit sets it off.</summary>
    public bool aliveOnly = true;

    /// <summary>What it waits for.</summary>
    public EventTypeEnum eventType;

    /// <summary>Who must have killed the unit.</summary>
    public readonly UnitEventTriggerDies UETDies = new();

    /// <summary>Whom the unit must see.</summary>
    public readonly UnitEventTriggerSees UETSees = new();

    /// <summary>Where the unit must hide.</summary>
    public readonly UnitEventTriggerEnterHiding UETEntersHiding = new();

    /// <summary>Which spot the unit must leave.</summary>
    public readonly UnitEventTriggerExitHiding UETExitsHiding = new();

    /// <summary>Whom the unit must attack.</summary>
    public readonly UnitEventTriggerAttacks UETAttacks = new();

    /// <summary>Which abilities count as used.</summary>
    public readonly UnitEventTriggerUsesAbility UETUsesAbility = new();

    /// <summary>Which change of mind counts.</summary>
    public readonly UnitEventTriggerChangesAlertState UETChangesAlertState = new();

    /// <summary>Who must have hit the unit.</summary>
    public readonly UnitEventTriggerIsHit UETIsHit = new();

    /// <summary>Which ability the unit must gain.</summary>
    public readonly UnitEventTriggerGainsAbility UETGainsAbility = new();

    /// <summary>How far the unit must have walked in this turn.</summary>
    public readonly UnitEventTriggerMovedTiles UETMovedTiles = new();

    /// <summary>What watches for the event; none before the set-up, and for the kinds that nothing tells of.</summary>
    public UnitEventTriggerBase? UnitTriggerEvent { get; private set; }

    public UnitEventTriggerDies DiesTrigger => UETDies;
    public bool AllowTrigger => IsWaiting;

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if ((UnitTriggerEvent = ChooseWatcher()) is not { } watcher)
            return;
        watcher.Init(this);
        if (unitType == UnitTypeEnum.Specific)
            watcher.SetUpTrigger(entities);
        else
            watcher.SetUpTrigger();
    }

    UnitEventTriggerBase? ChooseWatcher() => eventType switch
    {
        EventTypeEnum.Dies => UETDies,
        EventTypeEnum.Spawns => new UnitEventTriggerSpawns(),
        EventTypeEnum.GainsHealth => new UnitEventTriggerGainsHealth(),
        EventTypeEnum.LosesHealth => new UnitEventTriggerLosesHealth(),
        EventTypeEnum.Attacks => UETAttacks,
        EventTypeEnum.UsesAbility => UETUsesAbility,
        EventTypeEnum.IsSelected => new UnitEventTriggerIsSelected(),
        EventTypeEnum.IsDeselected => new UnitEventTriggerIsDeselected(),
        EventTypeEnum.EntersHidingSpot => UETEntersHiding,
        EventTypeEnum.GainsAbility => UETGainsAbility,
        EventTypeEnum.Sees => UETSees,
        EventTypeEnum.IsConsumed => new UnitEventTriggerIsConsumed(),
        EventTypeEnum.ExitsHidingSpot => UETExitsHiding,
        EventTypeEnum.HearsSound => new UnitEventTriggerHearsSound(),
        EventTypeEnum.ChangesAlertState => UETChangesAlertState,
        EventTypeEnum.IsHit => UETIsHit,
        EventTypeEnum.IsExiled => new UnitEventTriggerIsExiled(),
        EventTypeEnum.StartsTurn => new UnitEventTriggerStartTurn(),
        EventTypeEnum.MovedTiles => UETMovedTiles,
        _ => null,
    };

    public void Check(Mistakes mistakes)
    {
        var isListed = unitType == UnitTypeEnum.Specific;
        if (ChooseWatcher() is null)
            mistakes.Add(nameof(eventType), $"nothing tells of {eventType}, so it never goes off.");
        if (aliveOnly && (eventType is EventTypeEnum.Dies or EventTypeEnum.IsExiled
            || eventType == EventTypeEnum.IsConsumed && !isListed))
            mistakes.Add(nameof(aliveOnly), $"a unit that {eventType} is not alive: set aliveOnly to false.");
        if (eventType == EventTypeEnum.StartsTurn && !isListed)
            mistakes.Add(nameof(unitType), "StartsTurn is told for Specific units only.");
    }
}
