namespace Game.Abilities;

/// <summary>Walks a round while all is well. Once disturbed he stands still, and never calms down by himself.</summary>
public sealed class ZavizevuzEntityAI : EntityAI
{
    protected override IEnumerator CalmTurn() => Patrol();
    protected override IEnumerator SuspiciousTurn() => AlertTurn();
    protected override IEnumerator AlertTurn() { yield return null; }
}
