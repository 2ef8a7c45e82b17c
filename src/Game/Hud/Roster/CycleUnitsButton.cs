namespace UI.Battle;

/// <summary>Selects the next unit of a side, and brings the camera there.</summary>
public sealed class CycleUnitsButton : Component
{
    /// <summary>The side whose units are stepped through.</summary>
    public Faction faction = Faction.Alien;

    List<Entity> Units => faction == Faction.Alien ? LifeformManager.Instance.AlienCharacterEntities
        : LifeformManager.Instance.HumanEntities;

    /// <summary>For content to wire. The battle's own button does the same as Tab, by <see cref="TurnKeys"/>.</summary>
    public void CycleUnitSelection() => CycleSelectionByEntityList(Units, faction);

    public static void CycleSelectionByEntityList(List<Entity> _units, Faction _faction)
    {
        if (FindInteractableObjects.SelectedUnit.OrNone() is not { } selected || selected.faction != _faction)
        {
            Visit(_units.GetSafe(0));
            return;
        }
        var at = _units.IndexOf(selected);
        Visit(_units.Skip(at + 1).Concat(_units.Take(at + 1))
            .FirstOrDefault(unit => unit.Alive() && unit.IsAlive, selected));
    }

    /// <summary>Selects a living unit, unless it is so already, and pans to it.</summary>
    public static void Visit(Entity? unit)
    {
        // As with a tap on the unit itself: a pick that waits would be left without its button.
        if (!unit.Alive() || !unit.IsAlive || AbilityUse.IsPicking)
            return;
        if (unit != FindInteractableObjects.SelectedUnit && TurnManager.IsPlayersTurn)
        {
            // What was pointed at for another unit isn't yet for this one: its first tap must show, not confirm.
            FindInteractableObjects.Instance.ResetSelections();
            FindInteractableObjects.Instance.Select(unit.Object);
        }
        CycleUnitsCam.Instance.OrNone()?.PanCameraToPointTime(unit.Transform.Position);
    }
}
