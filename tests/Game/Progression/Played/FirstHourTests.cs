using static WaveRun;

/// <summary>What a newcomer finds in the hub after his first battles, though he has killed nobody in them.</summary>
public sealed class FirstHourTests
{
    [Fact]
    public void The_first_battle_opens_the_hive_and_the_second_store_and_challenges_however_they_end()
    {
        using var player = new WaveRun();
        Lose(player);
        player.Run.Choose("Buildings/Hive/Open", seconds: 1);
        player.Run.Tap("Grunt");
        player.Run.Choose("Bar/Abilities");
        player.Run.Choose("Levels/Panel/Buy");
        Assert.Equal(2, Brood.Levels["Grunt"]);
        player.Restart();

        Lose(player);
        foreach (var building in (string[])["Store", "Challenges"])
        {
            player.Run.Choose($"Buildings/{building}/Open");
            Assert.NotNull(HubRun.TopScreen);
            player.Run.Press(Key.Escape);
            player.Run.Seconds(1);
        }
    }

    /// <summary>In the first wave.</summary>
    static void Lose(WaveRun player)
    {
        player.Enter("Saved/New").Run.EndTurn();
        Matriarch.Kill();
        player.Run.Until(() => EndScreen.IsAnyOpen, seconds: 20);
        player.Run.Seconds(1);
        player.Run.Choose("Cover/Panel/Leave");
        player.Run.Reach(LoadLevel.MenuScene);
        player.Run.UntilBack(() => Player.IsInitialized);
        player.Run.Seconds(1);
    }
}
