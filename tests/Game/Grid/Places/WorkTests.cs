using Game;
using static InterestAniConfig.InterestAniTypeEnum;

/// <summary>People at work, as the shipped levels show them.</summary>
public sealed class WorkTests
{
    [Fact]
    public void All_levels_together_show_each_kind_of_work_and_whoever_needs_a_tool_holds_it()
    {
        var seen = new HashSet<float>();
        foreach (var level in Content.In("scenes").Select(scene => scene[(scene.LastIndexOf('/') + 1)..]).Where(name => name.StartsWith("Level_", StringComparison.Ordinal)))
        {
            using var run = new TestRun(level);
            foreach (var worker in Scenes.All<Unit>(inactive: true))
            {
                // The waves' staff stays at home in a first battle.
                worker.Object.Parent.OrNone()?.SetActive(true);
                worker.Object.SetActive(true);
                run.Frames(1);
                foreach (var place in worker.pointsOfInterest)
                {
                    var work = place.InteractAnimation(worker.Get<Entity>()!);
                    Assert.True(work == (float)place.interestPointAnimations[^1].interestAniType, $"{level}: {worker} has no tool for {place}");
                    seen.Add(work);
                }
            }
        }
        Assert.Equal(Enum.GetValues<InterestAniConfig.InterestAniTypeEnum>().Select(kind => (float)kind), seen.Order());
    }

    [Fact]
    public void A_welder_is_heard_and_his_flame_goes_out_when_he_takes_fright()
    {
        using var run = Raid.Begin("Level_3_Reactor");
        var welder = LifeformManager.Instance.HumanEntities.Single(unit => unit.AniController.OrNone()?.GetFloat("InteractAnimation") == (float)Welding);
        var flame = welder.Below<AccessoryEffect>()!.effectObjects[0];
        At(12, 14).tileFOW!.fowState = TileVisibilityState.Visible;

        run.Until(() => flame.Active && Sounds.Playing("jobs/Weld").Count == 1, seconds: 12);
        welder.unit!.BecomeAlert();

        run.Until(() => !flame.Active, seconds: 1);
        run.Seconds(6);
        Assert.False(flame.Active);
    }
}
