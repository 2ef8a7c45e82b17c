/*
 * Follows sign-in against a local backend: first and later starts, refused tries, and stored
 * credentials that are damaged, lost or can't be written. PlayerRun.SignedIn registers PlayerLogin
 * on OnPSInit, initializes the player and waits; tests that watch the login itself take these
 * steps on their own. Handlers have to be added before Player.Initialize to see that start.
 * Restart begins a new run with the files on the disk, so what is found afterwards had been saved.
 * UserFolder decides whose files are used and is set before signing in.
 */
using System.Text.RegularExpressions;
using ZORV_HORDE.Data;

public sealed class SignInTests
{
    static PlayerState Player => PlayerState.Instance;

    [Fact]
    public void A_new_player_starts_signs_in_earns_buys_and_finds_it_all_the_next_time()
    {
        using var run = new PlayerRun();
        run.SignedIn();
        var id = Player.USER_ID;
        Assert.Equal("Guest-User#" + id[..5], Player.USER_NAME);
        Assert.True(Player.FirstEverBattle);
        Assert.Equal(1, Player.ProgressPercentage);

        var (unit, upgrade) = FirstUpgrade();
        var cost = upgrade.effects[0].cost;
        var before = Player.Mutagen.data.Value;
        // Adding cost + 7 makes the upgrade affordable whatever the starting balance; once it is
        // paid for, before + 7 must be left.
        NetworkManager.Instance.NetworkService.AddVirtualCurrency("MT", cost + 7,
            () => Player.UserWallet.UpdateVirtualCurrency());
        run.Until(() => Player.Mutagen.data.Value == before + cost + 7);
        var isBought = false;
        Player.UpdateUserMutagenUpgrade(upgrade, () => isBought = true);
        run.Until(() => isBought);
        Assert.Equal(before + 7, Player.Mutagen.data.Value);
        NetworkManager.Instance.NetworkService.UpdateTutorialStatus(PlayerState.TutorialCompleteKey, true);
        run.Settle();

        run.Restart();
        // The id is gone until the next sign-in, so finding the same one below shows that it came
        // from the disk and not from leftover state.
        Assert.Equal("", Player.USER_ID);
        run.SignedIn();
        Assert.Equal(id, Player.USER_ID);
        Assert.Equal(before + 7, Player.Mutagen.data.Value);
        Assert.Equal((upgrade.id, 1), Player.UserMutagenUpgrades.Select(one => (one.id, one.CurrentLevel)).Single());
        Assert.True(Player.isTutorialComplete);
        Assert.Contains(unit, Player.MetaData!.Metadata.mutagenUpgrades!.Keys);
        Assert.Equal("Disruptor", Assert.Single(Player.upgradesData.userUpgradeData).unitName);
    }

    [Fact]
    public void What_the_player_has_seen_is_known_before_the_game_begins()
    {
        using var run = new PlayerRun();
        run.SignedIn();
        NetworkManager.Instance.NetworkService.UpdateTutorialStepStatus("TutorialCrit", true);
        run.Settle();
        run.Restart();
        var wasKnown = false;
        // The flags are read while the event is raised, as a later look couldn't tell whether they
        // had come in time. The dodge was never reported, so it must still be false.
        Player.OnInitialized.Add(() => wasKnown = Player.firstTimeCritDone && !Player.firstTimeDodgeDone);
        run.SignedIn();
        Assert.True(wasKnown);
    }

    [Fact]
    public void A_start_takes_two_frames_for_each_part_and_happens_again_only_when_forced()
    {
        using var run = new PlayerRun();
        var builtIn = new List<int>();
        // Notes the frame at which each start was finished: the number of entries tells how often
        // that happened, and the first must lie between 48 and 63.
        Player.OnInitialized.Add(() => builtIn.Add(Time.Frame));
        run.SignedIn();
        // The dispatcher takes one frame to send a part's request and one to take its answer; the sign-in takes a few.
        Assert.InRange(Assert.Single(builtIn), 2 * 24, 2 * 24 + 15);

        // A second Initialize must do nothing and a forced one must finish again, yet without
        // asking for the title data; clearing the list keeps the first start's requests out of
        // that check.
        run.Line.Asked.Clear();
        Player.Initialize();
        run.Settle();
        Assert.Single(builtIn);
        Player.Initialize(forceUpdate: true);
        run.Settle();
        Assert.Equal(2, builtIn.Count);
        Assert.DoesNotContain("GetTitleData", run.Line.Asked);
    }

    [Fact]
    public void Beside_a_window_all_data_arrives_too_and_requests_are_answered_in_their_order()
    {
        using var run = new PlayerRun();
        var answered = new List<int>();
        // WithWindow returns only after a last request of its own was answered, so the twenty
        // answers are in when they are compared. The writes go out back to back from the login's
        // callback, and one that overtook another would change the list.
        run.WithWindow(() =>
        {
            Player.OnPSInit.Add(() => Player.PlayerLogin(() =>
            {
                foreach (var i in Enumerable.Range(0, 20))
                    Backend.Client.UpdateUserData(new() { ["turn"] = $"{i}" }, null, _ => answered.Add(i), null);
            }));
            Player.Initialize();
        });
        Assert.Equal(Enumerable.Range(0, 20), answered);
        Assert.Equal(50, Player.Mutagen.data.Value);
    }

    [Fact]
    public void A_refused_sign_in_is_tried_ever_more_slowly_and_then_left_to_the_player()
    {
        using var run = new PlayerRun();
        run.Line.Answer("LoginWithAndroidDeviceID", new BackendError(BackendError.ServiceUnavailable, "Closed."));
        var tries = new List<int>();
        var message = "";
        Player.OnLoginFailed.Add(why => message = why);
        Player.OnPSInit.Add(() => Player.PlayerLogin());
        Player.Initialize();
        run.Until(() => run.Line.Asked.Count > 0);
        for (var second = 0; second < 200; second++)
        {
            run.Seconds(1);
            var count = run.Line.Asked.Count(request => request == "LoginWithAndroidDeviceID");
            // The list holds one entry for each try seen so far, so the difference is the number
            // of tries new in this second.
            tries.AddRange(Enumerable.Repeat(second, count - tries.Count));
        }
        run.TakeErrors();
        // Two tries fall into the first second; then the pauses are 1, 2, 4, 8 and 16 seconds and
        // twice 30. None follows the one at 91, although the loop runs to 200.
        Assert.Equal([0, 0, 1, 3, 7, 15, 31, 61, 91], tries);
        Assert.Equal("Closed.", message);

        // Null takes the refusal away. No try is pending any more, so it needs TryAgain to go on.
        run.Line.Answer("LoginWithAndroidDeviceID", null);
        Player.TryAgain();
        run.Until(() => Player.IsInitialized);
    }

    [Fact]
    public void A_try_of_the_player_takes_the_place_of_the_one_that_was_waiting()
    {
        using var run = new PlayerRun();
        run.Line.Answer("LoginWithAndroidDeviceID", new BackendError(BackendError.ServiceUnavailable, "Closed."));
        var built = 0;
        Player.OnInitialized.Add(() => built++);
        Player.OnPSInit.Add(() => Player.PlayerLogin());
        Player.Initialize();
        // Long enough for a few refused tries, with the next one still waiting when the player
        // steps in.
        run.Seconds(4);
        run.Line.Answer("LoginWithAndroidDeviceID", null);
        Player.TryAgain();
        // Leaves time for the waiting try to come due; if it were still alive, a second start
        // could be counted.
        run.Seconds(10);
        Assert.Equal(1, built);
        run.TakeErrors();
    }

    [Fact]
    public void The_lessons_already_taken_are_read_even_when_the_read_before_them_fails()
    {
        using var run = new PlayerRun();
        run.SignedIn();
        NetworkManager.Instance.NetworkService.UpdateTutorialStepStatus("TutorialCrit", true);
        run.Settle();
        run.Restart();
        // Has to follow Restart, which makes a new Line. The first read of user data then fails,
        // and the lesson must be known all the same.
        run.Line.RefuseOnce(nameof(IBackendClient.GetUserData));

        run.SignedIn();

        Assert.True(Player.firstTimeCritDone);
    }

    /// <summary>
    /// The first argument is added to the user folder's path, so "-keys" means the folder next to
    /// it. If only the main file is damaged, its ".last" copy serves and nothing is said; if both
    /// are, the account must still be found, but with a notice.
    /// </summary>
    [Theory]
    [InlineData("", false, "credentials")]
    [InlineData("", true, "credentials", "credentials.last")]
    [InlineData("", true, "credentials", "credentials.last", "preferences.json", "preferences.json.last")]
    [InlineData("-keys", false, "key")]
    [InlineData("-keys", true, "key", "key.last")]
    public void Damaged_credentials_cost_nobody_his_account(string beside, bool isTold, params string[] damaged)
    {
        using var run = new PlayerRun();
        run.SignedIn();
        var mine = Player.USER_ID;
        run.Restart();
        // A second account on the same device makes it possible to pick the wrong one, so the
        // check for the first player's id means something.
        UserFolder.UseFor("sister");
        run.SignedIn();
        Assert.NotEqual(mine, Player.USER_ID);

        UserFolder.Use(UserFolder.SharedPath);
        foreach (var file in damaged)
            File.WriteAllText(Path.Combine(UserFolder.Path + beside, file), "garbled");
        // Only the notice about who played here last counts. Log.Written is static, so the
        // listener is taken off again.
        var notices = new List<string>();
        Log.Written += Listen;
        run.Restart();
        run.SignedIn();
        Log.Written -= Listen;
        Assert.Equal((mine, isTold), (Player.USER_ID, notices.Count > 0));
        run.TakeErrors();
        run.Restart();
        // The recovery must also have replaced or removed the garbled files, so that the sign-in
        // after it finds the account again.
        Assert.DoesNotContain(damaged, file => Path.Combine(UserFolder.Path + beside, file) is var path && File.Exists(path) && File.ReadAllText(path) == "garbled");
        run.SignedIn();
        Assert.Equal(mine, Player.USER_ID);

        void Listen(LogKind kind, string line)
        {
            if (line.Contains("played here last"))
                notices.Add(line);
        }
    }

    /// <summary>It doesn't tell whose it is.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Lost_credentials_lead_to_an_account_of_an_older_version_only_where_nobody_else_plays(bool hasSister)
    {
        using var run = new PlayerRun().SignedIn();
        // Collects the ids in use before the loss, to tell a recovered account from a new one.
        var accounts = new List<string> { Player.USER_ID };
        if (hasSister)
        {
            run.Restart();
            UserFolder.UseFor("sister");
            run.SignedIn();
            accounts.Add(Player.USER_ID);
            UserFolder.Use(UserFolder.SharedPath);
        }
        run.Restart();
        // Without its Home entry a player's file no longer says which folder it belongs to.
        // Deleting the credentials with their copies then leaves these files as the only trace.
        foreach (var file in Directory.GetFiles(Path.Combine(UserFolder.Path, "players"), "*.json*"))
            File.WriteAllText(file, Regex.Replace(File.ReadAllText(file), "\"Home\":\"[^\"]*\",", ""));
        foreach (var file in Directory.GetFiles(UserFolder.Path, "credentials*"))
            File.Delete(file);

        run.SignedIn();
        // A single old account is taken up again. With the sister's there are two candidates, and
        // neither may be used: the id must be a new one.
        Assert.Equal(!hasSister, accounts.Contains(Player.USER_ID));
    }

    [Fact]
    public void A_disk_without_room_for_an_account_is_told_at_once_and_costs_nobody_anothers()
    {
        using var run = new PlayerRun().SignedIn();
        var others = Player.USER_ID;
        run.Restart();
        // The sister has no credentials yet, so her sign-in has to create an account and save it.
        UserFolder.UseFor("sister");
        // What stands where a file is to be written stops root, too.
        var block = Directory.CreateDirectory(Path.Combine(UserFolder.Path, "credentials.new"));
        var told = "";
        Player.OnLoginFailed.Add(why => told = why);
        Player.OnPSInit.Add(() => Player.PlayerLogin());
        Player.Initialize();
        // Settle runs for just one second, so the message must come without a long row of tries.
        run.Settle();
        Assert.Contains("can't be saved", told);
        run.TakeErrors();

        block.Delete();
        Player.TryAgain();
        run.Until(() => Player.IsInitialized);
        Assert.NotEqual(others, Player.USER_ID);
    }

    [Fact]
    public void No_credential_reaches_the_log_or_the_preferences()
    {
        // Listens before the run exists, so that the lines written during start and sign-in are
        // caught, too.
        var lines = new List<string>();
        Log.Written += Listen;
        using var run = new PlayerRun().SignedIn();
        PlayFabNetworkService.RememberMeId = "";
        Log.Written -= Listen;
        string[] secrets =
        [
            ProtectedStore.Get("DeviceId"), PlayFabNetworkService.SessionTicket, PlayFabNetworkService.RememberMeId,
        ];
        foreach (var secret in secrets)
        {
            // A secret that was never set would make the searches below prove nothing.
            Assert.NotEmpty(secret);
            Assert.DoesNotContain(lines, line => line.Contains(secret, StringComparison.Ordinal));
            foreach (var file in Directory.EnumerateFiles(UserFolder.Path, "*", SearchOption.AllDirectories))
                // The empty one that locks the players can't be opened.
                if (new FileInfo(file).Length > 0)
                    Assert.DoesNotContain(secret, File.ReadAllText(file), StringComparison.Ordinal);
        }

        void Listen(LogKind kind, string line) => lines.Add(line);
    }

    /// <summary>
    /// Takes whatever the tables list first, so the test doesn't depend on a certain upgrade. Works
    /// only after sign-in, when MetaData is there.
    /// </summary>
    static (string Unit, MutagenUpgrade Upgrade) FirstUpgrade()
    {
        var (unit, upgrades) = Player.MetaData!.Metadata.mutagenUpgrades!.First();
        return (unit, upgrades.Values.First());
    }
}
