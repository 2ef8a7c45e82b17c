/// <summary>Counts the biomass that the player gains, for an achievement.</summary>
public sealed class BiomassAccumulator : Component
{
    public void UpdateTotalBiomass(int _old, int _new) { }
}
