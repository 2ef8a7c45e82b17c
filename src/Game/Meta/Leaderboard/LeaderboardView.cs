using Brisko.Widget;

/// <summary>Who has cleared the most waves: a screen of its own, and a tab of the challenges.</summary>
public sealed class LeaderboardView : HubScreen
{
    /// <summary>A row for each player.</summary>
    public List leaderBoardContainerList = null!;

    /// <summary>Show the player's own place, name and number of waves.</summary>
    public Label playerRank = null!, playerName = null!, playerWaves = null!;

    LeaderboardController leaderboardController => field ??= new(this);

    public override void HideWidget() => WidgetManager.Instance.OrNone()?.OnPop.Raise(Id);

    protected override void OnCreate() => playerName.Text = LocaliseUtil.GetTerm("leaderboard/no_waves");

    public override void Show(bool IsPlayTween)
    {
        // The end of its own overlay shows it too, and that must not ask again.
        var isOpening = !IsActive;
        base.Show(IsPlayTween);
        if (isOpening)
            leaderboardController.UpdateLeaderBoard();
    }
}

public sealed class LeaderboardController(LeaderboardView view) : BaseController<LeaderboardView>(view)
{
    public void UpdateLeaderBoard()
    {
        View.leaderBoardContainerList.Clear();
        var overlay = Overlay.Show();
        NetworkManager.Instance.NetworkService.GetLeaderBoard(
            result => overlay.Close(() => Fill(result.Leaderboard)),
            _ => overlay.Close(() => WriteOwnLine("!", LocaliseUtil.GetTerm("leaderboard/failed"), "!")));
    }

    void Fill(List<PlayerLeaderboardEntry> entries)
    {
        View.leaderBoardContainerList.Items = entries.ConvertAll(Row);
        if (entries.Find(entry => entry.PlayFabId == PlayerState.Instance.USER_ID) is { } own && Row(own) is var row)
            WriteOwnLine($"{row.rank}", row.name, $"{row.wavesCleared}");
    }

    void WriteOwnLine(string rank, string name, string waves) =>
        (View.playerRank.Text, View.playerName.Text, View.playerWaves.Text) = (rank, name, waves);

    static LeaderBoardTileData Row(PlayerLeaderboardEntry entry) =>
        new(entry.Position + 1, entry.DisplayName.Or(entry.PlayFabId), entry.StatValue);
}

public sealed record LeaderBoardTileData(int rank, string name, int wavesCleared);

public sealed class LeaderboardItemTile : Icon
{
    /// <summary>Show the row's place, name and number of waves.</summary>
    public Label playerRank = null!, playerName = null!, playerWaves = null!;

    /// <summary>The row's ground.</summary>
    public Picture tileImage = null!;

    /// <summary>The grounds of the first places; all others share the last one.</summary>
    public List<Sprite> tileSprites = [];

    public override void Refresh()
    {
        if (Data is not LeaderBoardTileData row)
            return;
        tileImage.Sprite = tileSprites[Math.Min(row.rank, tileSprites.Count) - 1];
        (playerRank.Text, playerName.Text, playerWaves.Text) = ($"{row.rank}", row.name, $"{row.wavesCleared}");
    }
}
