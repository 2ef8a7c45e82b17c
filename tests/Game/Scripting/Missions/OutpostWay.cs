using static Sneak;

/// <summary>The outpost as it is meant to be played: by the ducts and a lure.</summary>
static class OutpostWay
{
    public static void Play(TestRun run)
    {
        run.UntilOrdersAreTaken();
        var (matriarch, striker, disruptor, grunt) = (On(3, 2), On(4, 1), On(6, 1), On(1, 2));
        var (patrol, sentry, veteran, researcher, storeman) = (On(12, 5), On(8, 6), On(11, 9), On(6, 8), On(3, 9));

        // The Disruptor stands in the way to the vent.
        run.Walk(disruptor, 5, 2);
        run.Hide(striker, 9, 1);
        run.Crawl(striker, 12, 3);
        run.Walk(matriarch, 4, 3);
        run.Walk(grunt, 3, 3);
        run.EndTurn();

        // The sentry first: he looks at the patrol's back.
        run.Walk(matriarch, 4, 4);
        run.Slay(matriarch, sentry);
        run.Slay(striker, patrol);
        run.Hide(striker, 12, 3);
        run.Crawl(striker, 14, 8);
        run.Walk(grunt, 6, 4);
        run.EndTurn();

        // Along the office's wall, around the veteran's gaze. His key opens the laboratory.
        run.Walk(striker, 13, 9);
        run.Walk(striker, 12, 9);
        run.Slay(striker, veteran);
        run.Walk(matriarch, 7, 7);
        run.Slay(matriarch, researcher);
        run.Walk(matriarch, 5, 5);
        run.Walk(grunt, 7, 6);
        run.EndTurn();

        // The last one watches his door, so a noise behind the wall has to bring him out.
        run.Walk(grunt, 7, 8);
        run.Walk(matriarch, 1, 6);
        run.Lure(grunt, 5, 9);
        run.EndTurn();
        run.Slay(matriarch, storeman);
        run.Until(() => Raid.IsOver, seconds: 10);
    }
}
