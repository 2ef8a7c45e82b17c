using Tarnwick;

/// <summary>Short ways to what stands in the running level.</summary>
static class Outpost
{
    public static Tile At(int x, int y) => Grid.Instance.GetGridObject<Tile>(new IntVector2(x, y))!;

    public static Entity HumanAt(int x, int y) => LifeformManager.Instance.HumanEntities.Find(human => human.CurrentTile == At(x, y))!;

    public static void Put(Entity unit, int x, int y) => unit.movement.TeleportUnit(At(x, y).Transform);
}
