/// <summary>What floors are made of: footsteps sound by it.</summary>
public static class TileMaterials
{
    public enum Materials { Metal, Wood, Stone, Glass, Carpet, Tile }
}
