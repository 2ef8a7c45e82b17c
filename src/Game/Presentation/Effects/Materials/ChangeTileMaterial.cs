/// <summary>Gives the tile above it a floor of its own.</summary>
public sealed class ChangeTileMaterial : Component
{
    public TileMaterials.Materials material;
}
