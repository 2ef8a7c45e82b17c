namespace UI.Battle;

/// <summary>Selects the next unit of a side, and brings the camera there.</summary>
public sealed class CycleUnitsButton : Component
{
    /// <summary>The side whose units are stepped through.</summary>
    public Faction faction = Faction.Alien;

    List<Entity> Units => faction == Faction.Alien ? LifeformManager.Instance.AlienCharacterEntities
        : LifeformManager.Instance.HumanEntities;

    public void CycleUnitSelection() => CycleSelectionByEntityList(Units, faction);

    /// <summary>Goes on to the next living unit in the order of the list; without a selection, to the first.</summary>
    public static void CycleSelectionByEntityList(List<Entity> units, Faction faction)
    {
        var selected = FindInteractableObjects.SelectedUnit.OrNone();
        var next = selected.Alive() && selected.faction == faction ? units.IndexOf(selected) + 1 : 0;
        Visit(units.Skip(next).Concat(units.Take(next)).FirstOrDefault(static unit => unit.Alive() && unit.IsAlive));
    }

    /// <summary>Selects a living unit, which brings it into view. One that is selected comes to the picture's middle.</summary>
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
        else
            CycleUnitsCam.Instance.OrNone()?.PanCameraToPointTime(unit.Transform.Position);
    }
}
