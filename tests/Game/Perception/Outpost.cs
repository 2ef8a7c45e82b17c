using System.Globalization;

/// <summary>Short ways to what stands in the running level.</summary>
static class Outpost
{
    public static Entity HumanAt(int x, int y) =>
        LifeformManager.Instance.HumanEntities.Find(human => human.CurrentTile == Tiles.At(x, y))!;

    public static void Put(Entity unit, int x, int y) => unit.movement.TeleportUnit(Tiles.At(x, y).Transform);

    public static Tile At(string cell) => Tiles.At(Numbers(cell)[0], Numbers(cell)[1]);

    /// <param name="place">The cell, and where the unit looks there: "4 2 90".</param>
    public static void Put(Entity unit, string place)
    {
        unit.movement.TeleportUnit(At(place).Transform);
        Assert.Equal(At(place), unit.CurrentTile);
        unit.Transform.Rotation = Maths.Yaw(Numbers(place).ElementAtOrDefault(2));
    }

    /// <summary>All who have been put somewhere, and the player, see what lies before them.</summary>
    public static void LookRound(this TestRun run)
    {
        EntityVision.UpdateAllVision(_ => true);
        FogOfWarManager.Instance!.Recalculate(revealAll: true);
        run.UntilOrdersAreTaken();
    }

    static int[] Numbers(string place) =>
        Array.ConvertAll(place.Split(' '), number => int.Parse(number, CultureInfo.InvariantCulture));
}
