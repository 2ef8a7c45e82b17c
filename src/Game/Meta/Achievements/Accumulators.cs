/// <summary>Adds what happens in battles to one of the player's lifetime figures.</summary>
public abstract class Accumulator : Component
{
    /// <summary>The figure's name.</summary>
    public string apiKey = "";

    protected void Add(int amount) =>
        Achievements.Instance.OrNone()?.AddValueToStat(apiKey, PlayerState.Instance.paidInBattles.Claim(apiKey, amount));
}

/// <summary>Counts the biomass that the player gains. It is fed only when a <see cref="Singleton"/> names it.</summary>
public sealed class BiomassAccumulator : Accumulator
{
    public BiomassAccumulator() => apiKey = "TOTAL_BIOMASS";

    public void UpdateTotalBiomass(int old, int now)
    {
        if (now > old)
            Add(now - old);
    }
}

/// <summary>Counts the humans who die in the battle in which it was switched on.</summary>
public sealed class KillsAccumulator : Accumulator
{
    public KillsAccumulator() => apiKey = "TOTAL_KILLS";

    protected override void OnEnable() => GlobalEventsManager.Instance.onEntityDeath.Add(UpdateTotalKills);
    protected override void OnDisable() => GlobalEventsManager.Instance.onEntityDeath.Remove(UpdateTotalKills);

    public void UpdateTotalKills(Entity entity)
    {
        if (entity.faction == Faction.Human)
            Add(1);
    }
}
