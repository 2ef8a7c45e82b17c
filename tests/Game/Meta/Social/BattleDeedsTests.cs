using Game.Abilities;
using Tarnwick.Saving;
using ZORV_HORDE.Data.ShopDataModels;

public sealed class BattleDeedsTests
{
    static GlobalEventsManager Bus => GlobalEventsManager.Instance;

    static int Progress(string deed) =>
        PlayerState.Instance.userChallengesData.challenges.userCampaignEvents.Single(task => task.id.EndsWith(deed)).progress;

    [Fact]
    public void What_happens_in_a_battle_reaches_the_challenges_but_not_again_at_a_load()
    {
        var run = new TestRun("Level_Outpost");
        run.Seconds(1);
        var (guard, grunts) = (Scenes.All<Entity>().First(unit => unit.faction == Faction.Human), Progress("SpawnGrunt"));
        var grunt = Scenes.All<Entity>().First(unit => unit.HasLabel("Grunt"));
        Bus.onEntitySpawned.Raise(guard);
        Bus.onEntitySpawned.Raise(grunt);
        Bus.OnConsumeBiomassEvent.Raise(7);
        guard.health.data.Value = 0;
        // He is saved dead, and still there.
        SaveManager.SaveGameToSlot(Saves.Slot, "", isAutosave: false, pretty: true).Forget();

        using (run = run.Load())
        {
            run.Seconds(5);
            Assert.Equal((1, grunts + 1, 7), (Progress("KillEnemy"), Progress("SpawnGrunt"), Progress("GatherBiomass")));
        }
    }

    [Theory]
    [InlineData(new[] { "Encounter" }, 1)]
    [InlineData(new[] { "Encounter", "LowGuard" }, 0)]
    public void A_death_counts_for_the_first_kind_that_fits(string[] labels, int completions)
    {
        using var run = new TestRun("Level_Outpost");
        var guard = Scenes.All<Entity>().First(unit => unit.faction == Faction.Human);
        guard.labels = [.. labels];
        Bus.onEntityDeath.Raise(guard);
        run.Frames(5);
        Assert.Equal(completions, PlayerState.Instance.userChallengesData.challenges.userCampaignEvents[1].completion);
    }

    [Fact]
    public void Marking_a_human_is_no_group_attack_of_its_own()
    {
        using var run = new TestRun("Level_Outpost");
        run.Seconds(1);
        var task = new Challenge { id = Challenges.Id(Backend.Client.TitleId, ChallengeEventName.GROUP_ATTACK) };
        PlayerState.Instance.userChallengesData.challenges.userWeeklyEvents.Add(task);
        var mark = Templates.Get("abilities/abl_active_groupAttack")!.Get<Ability>()!;
        var grunt = Scenes.All<Entity>().First(unit => unit.HasLabel("Grunt"));
        Bus.onAbilityActivate.Raise(mark, mark, grunt);
        ChallengeEventManager.LogChallengeEvent(ChallengeEventName.GROUP_ATTACK, "1");
        run.Frames(5);
        Assert.Equal(1, task.progress);
    }
}
