using static Sneak;

/// <summary>The cableway with every head in its bed: two false counts, one for the registrar and one for the conductor.</summary>
static class CablewayWay
{
    public static void Play(TestRun run)
    {
        ToTheKey(run);
        ToTheCar(run);
    }

    public static void ToTheKey(TestRun run)
    {
        run.UntilOrdersAreTaken();
        var (matriarch, striker, first, second) = (On(1, 2), On(1, 3), On(2, 1), On(3, 2));
        var (porter, sleeper, registrar) = (On(6, 7), On(6, 10), On(1, 11));
        run.Walk(striker, 3, 6);
        run.Slay(striker, porter);
        run.Walk(matriarch, 3, 6);
        run.Walk(second, 3, 4);
        run.Walk(first, 2, 4);
        run.EndTurn();

        run.Walk(striker, 8, 8);
        run.Walk(matriarch, 7, 7);
        run.Walk(second, 6, 7);
        run.Walk(first, 5, 7);
        run.EndTurn();

        run.Walk(striker, 8, 9);
        run.Slay(striker, sleeper);
        run.Walk(second, 8, 10);
        run.Walk(first, 8, 9);
        run.Walk(matriarch, 8, 8);
        run.EndTurn();

        // Two have died and three lie down: that is one too many.
        run.Hide(striker, 7, 12);
        run.Hide(second, 8, 12);
        run.Hide(first, 6, 12);
        run.Hide(matriarch, 10, 13);
        run.EndTurn();
        run.Overwhelm(registrar, striker, second, first, matriarch);
    }

    public static void ToTheCar(TestRun run)
    {
        var (matriarch, striker, winchman) = (Script.Named<Entity>("Matriarch"), Script.Named<Entity>("Striker"), On(14, 11));
        var awake = Raid.Swarm.FindAll(alien => alien.HasLabel("Grunt") && !alien.hidingSpot.Alive());
        run.EndTurn();

        run.Walk(matriarch, 10, 10);
        run.Hide(striker, 10, 13);
        var third = run.Hatch(matriarch, 9, 11);
        foreach (var (cabin, grunt) in awake.Index())
            run.Hide(grunt, 4 + cabin, 12);
        run.EndTurn();

        run.Crawl(striker, 12, 13);
        run.Hide(third, 7, 12);
        run.Hide(matriarch, 10, 13);
        run.EndTurn();

        // The conductor has left to look. With the winchman dead the count is right again.
        run.Walk(striker, 12, 12);
        run.Slay(striker, winchman);
        run.Crawl(matriarch, 12, 13);
        run.EndTurn();

        run.Walk(striker, 13, 11);
        run.Walk(matriarch, 12, 9);
        run.EndTurn();
        run.Walk(matriarch, 16, 8);
        run.EndTurn();
        run.Hide(matriarch, 19, 10);
        run.EndTurn();
    }
}
