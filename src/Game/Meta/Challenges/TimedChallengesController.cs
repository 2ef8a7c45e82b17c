using ZORV_HORDE.Data;
using ZORV_HORDE.Data.ShopDataModels;

/// <param name="key">Of the list in the player's data.</param>
/// <param name="report">The name under which analytics hear of a claimed one.</param>
public abstract class TimedChallengesController(TimedChallengesView view, string key, string report, TimeSpan period)
    : BaseController<TimedChallengesView>(view)
{
    protected static PlayerState Player => PlayerState.Instance;
    protected static UserChallenges All => Player.userChallengesData.challenges;

    protected abstract List<Challenge> Tasks { get; }
    protected abstract List<Reward> Ladder { get; }

    /// <summary>The backend's time stamp of the period that the challenges were fetched in.</summary>
    protected abstract long Began { get; }

    static BaseNetworkService Service => NetworkManager.Instance.NetworkService;

    public override void Update()
    {
        var claimed = Tasks.FindAll(task => task.progress >= task.condition && task.rewardClaimed);
        foreach (var task in claimed)
            FbAnalytics.Instance.LogEvent(report, "challenge_name", task.title);
        foreach (var (step, goal) in View.mGoalParent.AllBelow<GoalItem>().Index())
        {
            goal.SetAchieved(step < claimed.Count);
            if (Ladder.ElementAtOrDefault(step) is { reward: [var item, ..] })
                goal.Get<ItemLook>().OrNone()?.Show(item);
        }
        View.progressBar.Fill = Tasks.Count == 0 ? 0 : (float)claimed.Count / Tasks.Count;
        View.eventsContainer.Items = Tasks.ConvertAll(task => new ChallengesItemData(task));
        View.timeRemaining.Begin(Began, period);
    }

    /// <summary>Pays the next step of the ladder. Nothing is marked before that is granted, so a failure loses nothing.</summary>
    public void ClaimChallenge(Challenge task)
    {
        var overlay = Overlay.Show();
        if (Ladder.Find(step => !step.acheived) is not { } step)
            Record(task, null, overlay);
        else
            Service.GrantItemToUser(step.reward, _ =>
            {
                Player.userInventory.SyncDataFromServer();
                Player.UserWallet.UpdateVirtualCurrency();
                Record(task, step, overlay);
            }, overlay.Fail);
    }

    void Record(Challenge task, Reward? step, Overlay overlay)
    {
        task.rewardClaimed = true;
        step?.acheived = true;
        // The backend has set new challenges meanwhile, which our list must not replace.
        if (Backend.Moment >= Began + period.TotalMilliseconds)
        {
            Player.BeginDay(Done, overlay.Fail);
            return;
        }
        Service.UpdateUserData(new() { [key] = Json.Write(Tasks) });
        if (step is null)
            Done();
        else
            ReportSteps(Ladder.Count(step => step.acheived), Done, overlay.Fail);

        // The screen refills as the overlay goes.
        void Done() => overlay.Close();
    }

    protected abstract void ReportSteps(int count, Action done, Action<string> failed);
}
