using ZORV_HORDE.Data;
using ZORV_HORDE.Waves;

public sealed class ResultTests() : HudTest(waves: true)
{
    static PlayerState Player => PlayerState.Instance;

    static GameResultScreen Screen
    {
        get
        {
            GameResultScreen.Instance!.Object.SetActive(true);
            return GameResultScreen.Instance;
        }
    }

    static void Reach(long xp, int wave = 99)
    {
        var tables = Player.MetaData!;
        tables.Player_XPs!.Clear();
        tables.Player_XPs.AddRange(new long[] { 0, 500, 1000, 2000 }
            .Select((sum, i) => new Player_XP { Account_Level = i + 1, Accumulated_XP = sum }));
        tables.WavesXP![^1].RepeatXP = 100;
        (Player.userXP.userXP.playerXP, WaveManager.Instance!.waveSurvived) = (xp, wave);
    }

    [Theory]
    [InlineData(100, "LEVEL 1", "200 / 500", 0.2f, 0.4f)]
    [InlineData(950, "LEVEL 3", "50 / 1000", 0, 0.05f)]
    [InlineData(1000, "LEVEL 3 (Maxed)", "-", 1, 1)]
    public void The_level_bar_shows_the_experience_before_and_after(long xp, string level, string status, float before,
        float after)
    {
        Reach(xp);
        Screen.ShowLevelWin();
        var shown = Screen.summary;
        Assert.Equal((level, status, before, after),
            (shown.accountLvlText!.Text, shown.xpStatusText!.Text, shown.currentXPfill.Fill, shown.gainedAndCurrentXPfill.Fill));
        Assert.Equal((xp + 100, "Next Level"), (Player.userXP.userXP.playerXP, Screen.restartButton.Text));
    }

    [Theory]
    [InlineData(700, "L2|L3|2", 500, 700, 1000)]
    [InlineData(9000, "L3|L4|4", 0, 2000, 2000)]
    public void The_small_level_bar_spans_the_accounts_level_and_is_full_at_the_last(long xp, string levels, float low,
        float value, float high)
    {
        Reach(xp);
        var bar = new SceneObject("Level", Hud.Object);
        bar.SetActive(false);
        var view = bar.Add<PlayerXPView>();
        view.xpSlider = new SceneObject("Bar", bar).Add<Slider>();
        (view.minLevelText, view.maxLevelText, view.curretAccountLevel) = (Text(), Text(), Text());
        bar.SetActive(true);
        Assert.Equal((levels, low, value, high), (Words(bar), view.xpSlider.Low, view.xpSlider.Value, view.xpSlider.High));

        Label Text() => new SceneObject("Text", bar).Add<Label>();
    }

    [Fact]
    public void A_gain_that_reaches_the_last_level_fills_the_bar()
    {
        Reach(950);
        Player.MetaData!.WavesXP![^1].RepeatXP = 5000;
        Screen.ShowLevelLose();
        Assert.Equal("LEVEL 4|-", Words(Screen.summary.accountLvlText!.Object.Parent!));
        Assert.Equal(1, Screen.summary.currentXPfill.Fill);
    }

    [Fact]
    public void A_defeat_pays_once_and_no_victory_follows_it()
    {
        Reach(0, wave: 2);
        var claimed = new List<int>();
        GlobalEventsManager.Instance.OnClaimMutagen.Add(claimed.Add);
        (BiomassManager.Instance.totalAccumulatedBiomass.Value, BiomassManager.Instance.globalBiomass.Value) = (30, 4);
        // For somebody who fell in this battle.
        Player.PayInBattle(220, 0, [], null, null);
        Screen.ShowLevelLose();
        Screen.ShowLevelWin();

        var paid = Player.MetaData!.WaveMutagen![2].RepeatMutagen;
        Assert.Equal([paid], claimed);
        var shown = Screen.summary;
        Assert.Equal(($"{paid}", $"{paid + 220}"), (shown.totalMutagenText!.Text, shown.battleMutagenText!.Text));
        Assert.Equal((GameState.Loss, "Game Over", "x2", "30"), (GameStateManager.Instance.currentGameState,
            Screen.bannerText.Text, shown.wavesSurvivedText!.Text, shown.biomassGatheredText!.Text));
    }

    [Fact]
    public void Mutagen_that_the_backend_refuses_is_not_shown_as_paid()
    {
        Reach(0, wave: 2);
        var line = Line.To(Backend.Client);
        line.RefuseOnce("PayInBattle");
        NetworkManager.Instance.NetworkService = new PlayFabNetworkService((IBackendClient)(object)line, new NoPlatformAccount(), "");
        GameStateManager.Instance.End(GameState.Loss);
        run.UntilBack(() => GameStateManager.Instance.Reward!.IsRefused);
        run.TakeErrors();
        Screen.ShowLevelLose();
        Assert.EndsWith("(not credited yet)</color>", Screen.summary.totalMutagenText!.Text);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_screen_of_a_defeat_opens_after_its_delay_and_tells_what_a_new_best_has_brought(bool isBest)
    {
        Reach(0, wave: 7);
        Player.wavesClearedData.Record.newHighScore = isBest;
        var screen = WaveLoseScreen.Instance!;
        screen.Enable(2);
        run.Seconds(1.9f);
        Assert.Equal(GameState.InProgress, GameStateManager.Instance.currentGameState);
        run.Seconds(0.2f);
        var row = Player.MetaData!.WavesXP![7];
        Assert.Equal((GameState.Loss, isBest ? row.Total1stXP : row.RepeatXP, isBest ? row.Bonus1stClear : 0),
            (GameStateManager.Instance.currentGameState, Player.userXP.userXP.playerXP, int.Parse(screen.newWaveMultiplierText!.Text)));
    }
}
