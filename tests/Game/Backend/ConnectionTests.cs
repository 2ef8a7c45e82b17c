using ZORV_HORDE.Data;

public sealed class ConnectionTests
{
    static PlayerState Player => PlayerState.Instance;

    [Fact]
    public void The_first_connection_its_loss_and_its_return_are_each_told_once()
    {
        using var run = new PlayerRun();
        run.Line.IsCut = true;
        var told = new List<string>();
        NetworkManager.OnConnection.Add(() => told.Add($"first {NetworkManager.Instance.IsConnected}"));
        NetworkManager.OnConnectionInterrupted.Add(told.Add);
        NetworkManager.OnConnectionRestored.Add(() => told.Add("restored"));

        Player.Initialize();
        run.Seconds(25);
        Assert.Empty(told);
        run.Line.IsCut = false;
        run.Seconds(25);
        run.Line.IsCut = true;
        run.Seconds(35);
        run.Line.IsCut = false;
        run.Seconds(25);
        Assert.Equal(["first True", "Check your internet connection", "restored"], told);
    }

    [Fact]
    public void Whoever_asks_without_a_connection_waits_for_it_and_the_last_one_is_answered()
    {
        using var run = new PlayerRun().SignedIn();
        run.Line.IsCut = true;
        run.Until(() => !NetworkManager.Instance.IsConnected, 20);
        run.Line.Asked.Clear();
        var answered = new List<string>();
        Player.userXP.SyncDataFromServer(() => answered.Add("first"), answered.Add);
        Player.userXP.SyncDataFromServer(() => answered.Add("second"), answered.Add);
        run.Settle();
        Assert.Empty(run.Line.Asked);

        run.Line.IsCut = false;
        run.Until(() => NetworkManager.Instance.IsConnected, 20);
        run.Settle();
        Assert.Equal(["GetCurrentUserXP"], run.Line.Asked);
        Assert.Equal(["second"], answered);
    }

    [Theory]
    [InlineData(BackendError.ConnectionError, true)]
    [InlineData(BackendError.ServiceUnavailable, true)]
    [InlineData(BackendError.AccountNotFound, false)]
    public void Only_what_a_lost_connection_stopped_is_asked_again(int code, bool isAskedAgain)
    {
        using var run = new PlayerRun().SignedIn();
        run.Line.Answer("GetCurrentUserXP", new BackendError(code, "Not now."));
        var messages = new List<string>();
        Player.userXP.SyncDataFromServer(null, messages.Add);
        run.Settle();
        Assert.Equal(["Not now."], messages);

        run.Line.Asked.Clear();
        run.Line.Answer("GetCurrentUserXP", null);
        NetworkManager.OnConnectionRestored.Raise();
        Assert.Equal(isAskedAgain, run.Line.Asked.Contains("GetCurrentUserXP"));
        run.TakeErrors();
    }

    [Fact]
    public void A_part_that_fails_holds_the_start_until_it_arrives_after_all()
    {
        using var run = new PlayerRun();
        run.Line.Answer("GetTutorials", new BackendError(BackendError.ServiceUnavailable, "Not now."));
        var progress = new List<float>();
        Player.OnProgress.Add(progress.Add);
        Player.OnPSInit.Add(() => Player.PlayerLogin());
        Player.Initialize();
        run.Seconds(10);
        Assert.False(Player.IsInitialized);
        Assert.Equal(24 / 25f, Player.ProgressPercentage);
        Assert.Null(Player.MetaData);

        run.Line.Answer("GetTutorials", null);
        NetworkManager.OnConnectionRestored.Raise();
        run.Until(() => Player.IsInitialized);
        Assert.Equal([0, .. Enumerable.Range(1, 25).Select(count => count / 25f)], progress);
        run.TakeErrors();
    }

    [Fact]
    public void Trying_again_fetches_what_is_missing_and_counts_no_part_twice()
    {
        using var run = new PlayerRun();
        run.Line.Answer("GetTutorials", new BackendError(BackendError.UnknownError, "No."));
        var built = 0;
        Player.OnInitialized.Add(() => built++);
        Player.OnPSInit.Add(() => Player.PlayerLogin());
        Player.TryAgain();
        Player.Initialize();
        run.Until(() => run.Line.Asked.Contains("GetTitleData"));
        Player.TryAgain();
        run.Seconds(5);
        Assert.Equal((0, 24 / 25f), (built, Player.ProgressPercentage));

        run.Line.Answer("GetTutorials", null);
        Player.TryAgain();
        run.Settle();
        Assert.Equal((1, 1f), (built, Player.ProgressPercentage));
        run.TakeErrors();
    }

    [Fact]
    public void A_start_while_the_connection_is_lost_waits_for_its_return()
    {
        using var run = new PlayerRun();
        run.Until(() => NetworkManager.Instance.IsConnected);
        run.Line.IsCut = true;
        run.Until(() => !NetworkManager.Instance.IsConnected, 20);
        var begun = 0;
        Player.OnPSInit.Add(() => begun++);
        Player.Initialize();
        Player.Initialize();
        Assert.Equal(0, begun);
        run.Line.IsCut = false;
        run.Seconds(15);
        Assert.Equal(1, begun);
    }

    [Fact]
    public void A_damaged_answer_leaves_the_old_record_and_the_game_starts()
    {
        using var run = new PlayerRun();
        run.Line.Answer("GetUserWaves", """{"wavesCleared": "many"}""");
        run.SignedIn();
        Assert.Equal(0, Player.wavesClearedData.userWavesCleared.wavesCleared);
        Assert.Contains(nameof(UserWavesClearedData), Assert.Single(run.TakeErrors()));

        run.Line.Answer("GetUserWaves", "null");
        Player.wavesClearedData.userWavesCleared.wavesCleared = 5;
        Player.wavesClearedData.SyncDataFromServer();
        run.Settle();
        Assert.Equal(0, Player.wavesClearedData.userWavesCleared.wavesCleared);
    }
}
