/// <summary>From the front menu to the last victory, with critical hits and dodges, and a restart in between.</summary>
public sealed class WholeCampaignTests
{
    [Fact]
    public void The_swarm_gets_from_the_glass_to_the_lift()
    {
        var (folder, left) = FirstSitting();

        using var run = new TestRun("MainMenu", userFolder: folder);
        CampaignWay.ContinueToTheEnd(run, left);
    }

    static (string UserFolder, int MutagenLeft) FirstSitting()
    {
        using var run = new TestRun("MainMenu");
        return (UserFolder.Path, CampaignWay.UpToTheFirstMutations(run));
    }
}
