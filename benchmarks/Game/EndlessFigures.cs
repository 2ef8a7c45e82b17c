using System.Diagnostics;
using static WaveMap;

/// <summary>Whether a long battle grows slower.</summary>
static class EndlessFigures
{
    const int rounds = 200, compared = 10;

    public static IEnumerable<Figure> Figures => [Endless()];

    /// <summary>Its goal is what the first rounds took, so the battle is played before the figure is made.</summary>
    static Figure Endless()
    {
        SignIn();
        // A boss would hold the next waves back until the crowd is gone.
        Player.MetaData!.LevelData![^1].waves.ForEach(wave => wave.bossUnits.Clear());
        EnterLastLevel(sections: 3);
        // The first rounds fill the map, and let the compiler come to rest.
        while (Attackers.Count < Crowd)
            PlayRounds(1);
        PlayRounds(compared);
        var first = Stopwatch.StartNew();
        PlayRounds(compared);
        first.Stop();
        PlayRounds(rounds - 2 * compared);
        return new($"waves: ten rounds against {Crowd} after {rounds}, by 1.2 times the first ten", first.Elapsed * 1.2,
            () =>
            {
                var before = Arrived;
                PlayRounds(compared);
                // Not one each round: some of the crowd stand on the doorsteps.
                Expect(Arrived - before >= compared / 2, "The waves no longer come.");
            }) { Runs = 1 };
    }
}
