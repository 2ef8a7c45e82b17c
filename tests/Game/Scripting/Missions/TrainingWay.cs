using static Sneak;

/// <summary>The training as its goals lead through it.</summary>
static class TrainingWay
{
    public static void Play(TestRun run)
    {
        run.UntilOrdersAreTaken();
        var matriarch = On(3, 1);
        run.Slay(matriarch, On(3, 3));
        run.Walk(matriarch, 1, 4);
        run.EndTurn();

        run.Hide(matriarch, 1, 5);
        run.Crawl(matriarch, 4, 7);
        run.Walk(matriarch, 5, 7);
        var grunt = run.Hatch(matriarch, 6, 7);
        run.EndTurn();

        PastTheSentry(run, matriarch, grunt);
    }

    /// <summary>From the nursery. The window hides a Grunt, and the side door is beside his gaze.</summary>
    public static void PastTheSentry(TestRun run, Entity matriarch, Entity grunt)
    {
        run.Walk(grunt, 8, 6);
        run.Walk(matriarch, 8, 8);
        run.Lure(grunt, 11, 6);
        run.EndTurn();

        // One tile short of the arrows.
        run.Walk(matriarch, 12, 9);
    }
}
