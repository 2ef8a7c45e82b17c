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
        run.Walk(matriarch, 7, 8);
        run.Walk(striker, 6, 6);
        run.EndTurn();
        run.Walk(striker, 8, 7);
        run.Walk(matriarch, 8, 10);
    }

    public static void ToTheGate(TestRun run)
    {
        var (matriarch, striker) = (On(8, 10), On(8, 7));
        run.EndTurn();
        run.Walk(striker, 10, 8);
        run.Walk(striker, 11, 7);
        run.Walk(matriarch, 11, 8);
        run.EndTurn();

        // The warden is at the other end, and doesn't hear the boards.
        run.Slay(striker, On(14, 10));
        run.Walk(matriarch, 13, 7);
        run.EndTurn();
        run.Hide(matriarch, 16, 6);
        for (var turns = 0; turns < 5; turns++)
            run.EndTurn();

        run.Walk(matriarch, 19, 9);
        run.EndTurn();
        run.Walk(matriarch, 21, 10);
    }
}
