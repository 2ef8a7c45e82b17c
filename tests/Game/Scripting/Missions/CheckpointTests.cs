using Tarnwick.Saving;
using static Script;

/// <summary>Where the missions are saved by themselves.</summary>
public sealed class CheckpointTests
{
    [Theory]
    [InlineData("Level_1_Mission01", "Key")]
    [InlineData("Level_Outpost", "Checkpoint")]
    [InlineData("Level_Cableway", "Lure")]
    [InlineData("Level_3_Reactor", "Valves")]
    public void Who_gets_there_with_his_last_points_is_saved_once_he_has_new_ones_also_when_a_save_comes_between(string level, string place)
    {
        using var run = Raid.Begin(level);
        Raid.Swarm.ForEach(alien => alien.ap.data.Value = 0);
        Named<CheckpointAction>(place).Object.GetAll<Trigger>().First(trigger => trigger is not TurnChangeTrigger).SetOffTrigger();
        run.Seconds(1);
        run.Save();
        run.Open(level, Saves.Slot);
        run.MakeHumansDummies();
        Assert.Empty(Saves.Checkpoints);

        run.EndTurn();
        run.Until(() => Saves.Checkpoints.Count > 0);
        run.Open(level, Assert.Single(Saves.Checkpoints));
        Assert.All(Raid.Swarm, alien => Assert.Equal(alien.ap.max.Value, alien.ap.data.Value));
    }

    [Fact]
    public void Who_goes_back_to_the_turns_own_save_keeps_the_checkpoint_with_which_the_turn_began()
    {
        const string outpost = "Level_Outpost";
        using var run = Raid.Begin(outpost);
        run.MakeHumansDummies();
        Named<CheckpointAction>("Checkpoint").Object.Get<TurnChangeTrigger>()!.enabled = true;
        run.EndTurn();
        run.Until(() => Saves.Checkpoints.Count > 0);
        run.Open(outpost, SaveManager.ownSlot);
        Assert.Equal(Assert.Single(Saves.Checkpoints), SaveManager.MostRecentCheckpointSlot);
    }
}
