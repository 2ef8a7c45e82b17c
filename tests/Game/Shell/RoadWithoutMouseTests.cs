/// <summary>From the launch to the end of a mission and home again, with no mouse at hand.</summary>
public sealed class RoadWithoutMouseTests
{
    [Theory]
    [InlineData(Device.Keyboard)]
    [InlineData(Device.Controller)]
    public void The_training_is_won_from_the_launch_on_and_leads_back_to_the_hub(Device device)
    {
        using var run = new TestRun(LoadLevel.FirstScene);
        run.Grip = Grip.Of(device, run);
        run.Orders = new PointerOrders(run);
        var taken = new HashSet<Device>();
        Input.WhenDeviceChanged.Add(other => taken.Add(other));
        new Pupil(run, device).SignIn();
        // The first battle has a test of its own.
        TutorialFlags.Store(TutorialFlags.FirstBattle);
        TutorialFlags.Store(TutorialFlags.Account);
        run.Open(LoadLevel.MenuScene);
        run.Seconds(1);

        run.Choose("Campaign");
        run.Reach("MainMenu");
        run.Seconds(1);
        CampaignWay.WinTheTraining(run);
        run.Choose("Ways/Leave");
        run.Reach("MainMenu");
        run.Seconds(1);
        run.Choose("Ways/Back");
        run.Reach(LoadLevel.MenuScene);

        Assert.Equal([device], taken);
    }
}
