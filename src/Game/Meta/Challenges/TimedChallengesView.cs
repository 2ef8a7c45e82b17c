using ZORV_HORDE;
using ZORV_HORDE.Data;
using ZORV_HORDE.Data.ShopDataModels;

/// <summary>The challenges of a period, and the ladder of rewards that claiming them climbs.</summary>
public abstract class TimedChallengesView : HubScreen
{
    /// <summary>Fills with the share of the challenges that is claimed.</summary>
    public Picture progressBar = null!;

    /// <summary>A tile for each challenge.</summary>
    public List eventsContainer = null!;

    /// <summary>Holds a mark for each step of the ladder; one with an item's look shows the step's reward.</summary>
    public SceneObject mGoalParent = null!;

    /// <summary>Counts down until new challenges are set.</summary>
    public Countdown timeRemaining = null!;

    protected abstract TimedChallengesController Controller { get; }

    public override void UpdateWidget() => Controller.Update();

    public void ClaimChallenge(ChallengesItemData item) => Controller.ClaimChallenge(item.challenge);
}

public sealed class DailyChallengesView : TimedChallengesView
{
    protected override TimedChallengesController Controller => field ??= new DailyChallengesController(this);
}

public sealed class WeeklyChallengesView : TimedChallengesView
{
    protected override TimedChallengesController Controller => field ??= new WeeklyChallengesController(this);
}

public sealed class DailyChallengesController(TimedChallengesView view)
    : TimedChallengesController(view, "userDailyEvents", Tracking.InAppEvents.DAILY_CHALLENGE, Countdown.Day)
{
    protected override List<Challenge> Tasks => All.userDailyEvents;
    protected override List<Reward> Ladder => All.userDailyRewards;
    protected override long Began => Player.MetaData!.TimeResetDailyEvents;

    protected override void ReportSteps(int count, Action done, Action<string> failed) =>
        Player.UpdateDailyRewards(count, done, failed);
}

public sealed class WeeklyChallengesController(TimedChallengesView view)
    : TimedChallengesController(view, "userWeeklyEvents", Tracking.InAppEvents.WEEKLY_CHALLENGE, Countdown.Week)
{
    protected override List<Challenge> Tasks => All.userWeeklyEvents;
    protected override List<Reward> Ladder => All.userWeeklyRewards;
    protected override long Began => Player.MetaData!.TimeResetWeeklyEvents;

    protected override void ReportSteps(int count, Action done, Action<string> failed) =>
        Player.UpdateWeeklyRewards(count, done, failed);
}
