using static Sneak;

/// <summary>The archive in the courier's footsteps: past the warden, into a locker while he turns, and through the gate behind him.</summary>
static class ArchiveWay
{
    public static void Play(TestRun run)
    {
        ToTheStacks(run);
        ToTheGate(run);
    }

    public static void ToTheStacks(TestRun run)
    {
        run.UntilOrdersAreTaken();
        var (matriarch, striker) = (On(1, 1), On(0, 1));
        run.Walk(matriarch, 2, 2);
        run.EndTurn();
        run.Walk(matriarch, 5, 3);
        run.Walk(striker, 4, 3);
        run.EndTurn();

        // His first door is open for this one turn.
        run.Walk(striker, 2, 6);
        run.Walk(matriarch, 5, 5);
        run.EndTurn();
        run.Walk(striker, 6, 8);
        run.Walk(matriarch, 6, 7);
        run.EndTurn();
        run.Walk(striker, 7, 9);
        run.Walk(matriarch, 7, 8);
        run.EndTurn();

        // The warden has looked down the aisle from the other door.
        run.Walk(striker, 10, 8);
        run.Walk(striker, 11, 7);
        run.Walk(matriarch, 11, 8);
    }

    public static void ToTheGate(TestRun run)
    {
        var (matriarch, striker) = (On(11, 8), On(11, 7));
        run.EndTurn();
        run.Walk(striker, 13, 7);
        run.Slay(striker, On(14, 10));
        run.Walk(matriarch, 13, 7);
        run.EndTurn();
        run.Hide(matriarch, 16, 6);
        run.Walk(striker, 17, 6);
        run.EndTurn();
        run.EndTurn();
        // He stands before her locker.
        run.Walk(striker, 20, 8);
        run.Walk(matriarch, 19, 8);
        run.EndTurn();

        run.Walk(matriarch, 19, 9);
        run.Overwhelm(On(17, 10), matriarch, striker);
        if (!Raid.IsOver)
            run.Advance(matriarch, At(16, 10));
        if (!Raid.IsOver)
            run.EndTurn();
        run.Advance(matriarch, At(16, 10));
    }
}
