/// <summary>Counts the biomass that the player gains, for an achievement.</summary>
public sealed class BiomassAccumulator : Component
{
    public int total { get; private set; }

    public void UpdateTotalBiomass(int _old, int _new) => total += Math.Max(_new - _old, 0);
}
