namespace Game.Abilities;

/// <summary>
/// A guard with fewer doubts: always looks where the enemy was, chases whatever is left of the turn, and throws at
/// the thickest of the swarm.
/// </summary>
public sealed class VuzirurEntityAI : FighterAI
{
    const float forDirectHit = 0.5f;

    protected override IEnumerator SuspiciousTurn() => InvestigateSuspicions();

    protected override IEnumerator FindTarget()
    {
        if (Memory.LastAlienTile.OrNone() is { } last)
            yield return Face(last);
        Aim();
    }

    protected override IEnumerator AlertTurn() => AttackOr(Hunt);

    IEnumerator Hunt()
    {
        var chased = CalculateBestChaseTarget();
        var thrownAt = GetFlashBangTile();
        if (chased.Alive() && chased != Self.CurrentTile && Self.HasAA)
        {
            if (!IsTooCautiousFor(chased))
            {
                yield return Decide($"Chasing {chased.Name}", Follow(chased));
                yield break;
            }
            Log.Info($"{Self.Name} wanted to chase {chased.Name}, but was cautious.  AP: {Self.ap.data.Value}");
        }
        if (thrownAt.Alive())
            yield return Decide("Throwing Flashbang", AttemptFlashbang(thrownAt));
        else if (!SeesEnemy)
            yield return LeadElsewhere.OrNone() is { } lead
                ? Decide($"Investigating {lead.Name}", Follow(lead))
                : Decide("Patrolling", Patrol());
    }

    IEnumerator Decide(string what, IEnumerator steps)
    {
        Log.Info($"{Self.DisplayName}: {what}");
        return steps;
    }

    protected override float Score(Tile tile, List<SceneObject> caught) =>
        caught.Count + (HoldsSeenEnemy(tile) ? forDirectHit : 0);
}
