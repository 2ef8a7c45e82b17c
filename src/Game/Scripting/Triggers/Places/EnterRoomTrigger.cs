/// <summary>Goes off, once, when a unit steps onto a tile of a room.</summary>
public sealed class EnterRoomTrigger : Trigger, IChecked
{
    public enum TriggerMode { AnyUnit, SpecificUnit }

    /// <summary>The unit's side: Alien or Human.</summary>
    public TurnManager.TurnType turnType = TurnManager.TurnType.Alien;

    /// <summary>Where it must step.</summary>
    public Room? room;

    /// <summary>Whether the unit needs the label.</summary>
    public TriggerMode mode;

    /// <summary>The label that the unit may need.</summary>
    [UnitLabel] public string unitType = "";

    /// <summary>Units with one of these never count.</summary>
    [UnitLabel] public List<string> ignoreLabels = [];

    /// <summary>Everybody who is walking stops.</summary>
    public bool cancelMovementOnSetOff = true;

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (!triggered)
            Listen(Bus.onEntityReachedTile, OnUnitMove);
    }

    public void OnUnitMove(Entity entity, Tile from, Tile to)
    {
        if (triggered || !IsActiveAndEnabled || !entity.Alive() || entity.turn != turnType
            || !to.Alive() || to.CurrentRoom != room || entity.HasAnyLabel(ignoreLabels)
            || mode == TriggerMode.SpecificUnit && !entity.HasLabel(unitType))
            return;
        if (!repeatingTrigger)
            StopListening();
        SetOffTrigger();
        if (cancelMovementOnSetOff)
            foreach (var walker in LifeformManager.Instance.MovingEntities)
                walker.movement.CancelMovement();
    }

    public void Check(Mistakes mistakes)
    {
        if (turnType is TurnManager.TurnType.None or TurnManager.TurnType.Any)
            mistakes.Add(nameof(turnType), $"no unit's side is {turnType}: name Alien or Human.");
    }
}
