/// <summary>What the player gets for a unit that died.</summary>
static class DeathRewards
{
    public static void Pay(Entity dead) => throw new NotImplementedException();
}
