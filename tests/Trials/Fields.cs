using Tarnwick.Saving;

/// <summary>Where the trials are fought, and by which plain player.</summary>
static class Fields
{
    public const string WaveField = SaveManager.HordeScene, TrainingField = "Level_0_Training",
        BarracksField = "Level_1_Mission01", OutpostField = Campaign.OutpostScene, CablewayField = "Level_Cableway",
        ArchiveField = "Level_Archive", ReactorField = "Level_3_Reactor";

    /// <summary>A wave battle has ended by then. Who only charges may never meet a mission's goal, and is stopped.</summary>
    public static int MostRounds(string level) => level == WaveField ? 80 : 15;

    public static TestRun Begin(string level, int seed)
    {
        var run = level == WaveField ? new WaveRun(seed).Enter("Saved/New").Run
            : Raid.Begin(level, level == ReactorField ? ReactorWay.Mutations : []);
        Chance.Seed(seed);
        return run;
    }

    public static WavePlayer Player(TestRun run, bool isCareful) => isCareful ? new CarefulPlayer(run) : new Charger(run);
}
