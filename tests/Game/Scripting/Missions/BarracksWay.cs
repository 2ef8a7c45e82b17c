using static Sneak;

/// <summary>The barracks without a shot: the lounge, the commandant at its wall, and the long duct to the gate.</summary>
static class BarracksWay
{
    public static void Play(TestRun run)
    {
        ToTheKey(run);
        ToTheGate(run);
    }

    public static void ToTheKey(TestRun run)
    {
        run.UntilOrdersAreTaken();
        var (matriarch, first, second, commandant) = (On(2, 1), On(1, 2), On(3, 0), On(16, 6));
        run.Walk(matriarch, 4, 4);
        run.Walk(first, 3, 4);
        run.Walk(second, 2, 3);
        run.EndTurn();

        // Each of the two players sees the other, so both need somebody at their backs.
        run.Walk(matriarch, 4, 7);
        run.Walk(first, 2, 5);
        run.Walk(second, 3, 5);
        run.Slay(matriarch, On(3, 7));
        run.Slay(first, On(2, 6));
        run.EndTurn();

        run.Walk(matriarch, 4, 9);
        run.Walk(first, 4, 5);
        run.Walk(second, 4, 4);
        run.EndTurn();
        var third = run.Hatch(matriarch, 4, 8);
        run.EndTurn();

        // He has his nose to the wall, and the watchman looks north. One of the Grunts may miss.
        run.Walk(first, 5, 6);
        run.Walk(second, 6, 6);
        run.Walk(matriarch, 5, 8);
        run.Overwhelm(commandant, matriarch, first, second, third);
        run.Walk(matriarch, 3, 9);
    }

    public static void ToTheGate(TestRun run)
    {
        var matriarch = On(3, 9);
        // The watchman has heard it, and will come to look.
        Withdraw();
        run.EndTurn();
        run.Walk(matriarch, 1, 14);
        Withdraw();
        run.EndTurn();

        run.Hide(matriarch, 2, 15);
        run.Crawl(matriarch, 13, 12);
        run.Walk(matriarch, 15, 12);
        run.EndTurn();
        run.Slay(matriarch, On(16, 11));
        run.Walk(matriarch, 15, 15);

        void Withdraw()
        {
            foreach (var grunt in Raid.Swarm.Where(alien => alien != matriarch).OrderBy(alien => alien.Transform.Position.Z))
                run.Advance(grunt, At(1, 0));
        }
    }
}
