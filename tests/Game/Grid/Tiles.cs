using Tarnwick;

/// <summary>What every test of a level has at hand.</summary>
static class Tiles
{
    public static Tile At(int x, int y) => Grid.Instance.GetGridObject<Tile>(new IntVector2(x, y))!;
}
