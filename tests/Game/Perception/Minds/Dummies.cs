static class Dummies
{
    /// <summary>For a test that is about something else: the humans notice nothing, and stand still in their turn.</summary>
    public static void MakeHumansDummies(this TestRun run)
    {
        run.Until(() => TurnManager.Instance.waitsForPlayer && !TurnManager.IsSomeoneDoingSomething);
        foreach (var human in LifeformManager.Instance.HumanEntities)
            human.abilities!.RemoveAllAbilities();
        run.Frames(1);
    }
}
