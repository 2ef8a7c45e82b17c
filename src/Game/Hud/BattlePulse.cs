/// <summary>
/// Tells the screen that the battle has changed: once at the end of a frame, however much happened in it, and once more when
/// the battle comes to rest. No news of the bus says that: a killing blow ends while its victim still dies.
/// </summary>
public sealed class BattlePulse : HudPiece
{
    static BattlePulse? instance;

    bool hasActivity, hasChange, wasBusy, wasActing;

    /// <summary>Made when somebody asks.</summary>
    public static BattlePulse Instance => TheOne.WhenAsked(ref instance, nameof(BattlePulse));

    /// <summary>An action, an ability or a reaction has begun or ended, or all have.</summary>
    public EventList OnActivity { get; } = new();

    /// <summary>An action has begun or ended, or anything else has happened that decides what the player can do.</summary>
    public EventList OnChange { get; } = new();

    /// <summary>Brings the screen up to date after a change of which the bus says nothing.</summary>
    public void Stir() => hasChange = true;

    protected override void OnCreate()
    {
        var news = GlobalEventsManager.Instance;
        EventList[] activities = [news.onActionBegin, news.onActionFinish, news.onAbilityStart, news.onAbilityEnd,
            news.onReactionStart, news.onAllReactionsEnded];
        foreach (var activity in activities)
            On.Add(activity, () => hasActivity = true);
        On.Add(news.onAPChanged, (_, _, _) => Stir());
        On.Add(news.onAbilityGained, (_, _, _) => Stir());
        On.Add(Bus.onSelect, OnSelect);
        On.Add(Bus.onEntityDeath, OnDeath);
        On.Add(Bus.onPostEntityTransformed, OnTransformed);
        On.TurnStart(_ => Stir());
        On.TurnEnd(_ => Stir());
        On.Pause(Stir);
        On.Resume(Stir);
        if (BiomassManager.Instance.Alive())
            On.Add(BiomassManager.Instance.onBiomassChange, (_, _) => Stir());
    }

    void OnSelect(SceneObject? _) => Stir();
    void OnDeath(Entity _) => Stir();
    void OnTransformed(Entity old, Entity heir) => Stir();

    protected override void OnLateStep()
    {
        if (!hasActivity && !hasChange && !wasBusy)
            return;
        var isBusy = TurnManager.IsSomeoneDoingSomething;
        var isActing = isBusy && AbilityUse.IsEntityDoingSomething;
        var (activity, change) = (hasActivity || isBusy != wasBusy, hasChange || isActing != wasActing);
        (hasActivity, hasChange, wasBusy, wasActing) = (false, false, isBusy, isActing);
        if (activity)
            OnActivity.Raise();
        if (activity || change)
            OnChange.Raise();
    }
}
