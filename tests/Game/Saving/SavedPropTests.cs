public class SavedPropTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_signs_at_the_laboratory_door_are_after_a_load_as_they_were(bool isUnlocked)
    {
        var run = new TestRun("Level_Outpost");
        if (isUnlocked)
            Scenes.All<KillTrigger>().First(trigger => trigger.Name == "Key").onTriggered.Raise();
        run.Seconds(1);

        using var next = run.Reloaded();
        Assert.Equal(isUnlocked ? 0.86 : 0.62, Scenes.First<AnimationSave>()!.Object.Children[1].Transform.Position.Y, 0.01);
        Assert.Equal(!isUnlocked, Scenes.All<Light>().Exists(light => light.Name == "LockLamp"));
    }

    [Fact]
    public void A_shelf_that_has_tipped_over_still_leans_after_a_load()
    {
        var run = new TestRun("Level_0_Training");
        Scenes.First<FallOver>()!.DoFall();
        run.Seconds(1);
        var leaning = Scenes.First<FallOver>()!.Transform.LocalAngles.X;
        Assert.NotEqual(0, leaning);

        using var next = run.Reloaded();
        Assert.Equal(leaning, Scenes.First<FallOver>()!.Transform.LocalAngles.X, 0.1);
    }

    [Fact]
    public void A_crate_that_has_burst_is_still_gone_after_a_load()
    {
        var run = new TestRun("Level_3_Reactor");
        Scenes.All<ExplodeObjects>()[0].ExplodeRadius();
        run.Seconds(3);

        using var next = run.Reloaded();
        Assert.Equal([false, true], Scenes.All<ExplodeObjects>().Select(crate => crate.gameObjects.Exists(plank => plank.Active)));
    }
}
