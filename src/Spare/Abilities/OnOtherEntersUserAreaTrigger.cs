namespace Game.Abilities.Triggers;

/// <summary>Sets off when anybody comes into its area while enough units are counted there.</summary>
public sealed class OnOtherEntersUserAreaTrigger : AdmittingTrigger
{
    /// <summary>How many units must be counted in the area.</summary>
    public int minimumUnits = 1;

    protected override bool IsLeaving(Tile from) => Covers(from);

    protected override void OnArrival(List<Target> targets)
    {
        // Who has died or become another took no step out.
        if (entitiesWithinAoE.Living().Count >= minimumUnits)
            OnTrigger(targets);
    }
}
