/// <summary>The scavengers of the hub's room: they feed for as long as the hunt lasts.</summary>
public sealed class ScavengingAlienMovement : Component
{
    readonly Listening listening = new();
    List<Animator> animators = [];

    public bool IsScavenging
    {
        get;
        private set
        {
            field = value;
            animators.ForEach(animator => animator.SetBool("Scavenging", value));
        }
    }

    protected override void OnCreate() => animators = AllBelow<Animator>();

    protected override void OnEnable()
    {
        listening.Add(MainMenuEventManager.OnScavengingUpdate, FollowHunt);
        this.WhenPlayerIsKnown(FollowHunt);
    }

    protected override void OnDisable() => listening.End();

    void FollowHunt()
    {
        StopRoutines();
        if (Hunt.Start is { } start)
            Run(Scavenge(Scavenging.Length - Hunt.Elapsed(start)));
    }

    IEnumerator Scavenge(long left)
    {
        if (IsScavenging = left > 0)
            yield return Wait.Seconds(left / 1000f);
        IsScavenging = false;
    }
}

/// <summary>The player's hunt, as the hub knows it. Times are milliseconds.</summary>
static class Hunt
{
    /// <summary>When the hunt began; none before the first one.</summary>
    public static long? Start =>
        PlayerState.Instance.userScavengingData.scavengingData.TryGetValue("timeDifference", out var start) ? start : null;

    public static long Elapsed(long start) => Math.Clamp(Backend.Moment - start, 0, Scavenging.Length);
}
