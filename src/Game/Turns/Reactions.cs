/// <summary>
/// The battle's reactions, in the order in which they will run. They run on this component, as the unit that lets them
/// in may be gone before they have ended.
/// </summary>
public sealed class Reactions : Component
{
    // Whoever reacted last goes on before others of the same priority.
    Component? lastOwnerCache;

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static Reactions Instance { get; private set; } = null!;

    /// <summary>The reactions that wait, the next one first.</summary>
    public List<Reaction> queue { get; private set; } = [];

    /// <summary>The reactions that run; each was interrupted by the one behind it.</summary>
    public List<Reaction> active { get; } = [];

    /// <summary>New reactions are taken in; off, they are ignored.</summary>
    public bool allowReactionAdding { get; set; } = true;

    /// <summary>Reactions may begin; off, those that wait go on waiting.</summary>
    public bool allowReactionHandling { get; set; } = true;

    public bool IsReacting => active.Count > 0 || queue.Count > 0;

    /// <summary>
    /// A reaction is due. Long actions ask this at each step, and then wait for <see cref="HandleReactions"/>.
    /// </summary>
    public bool ShouldHandleReactions => allowReactionHandling && GetNextInQueue is { } next && Outranks(next);
    public Reaction? CurrentReaction => active.LastOrDefault();
    public Component? CurrentOwner => CurrentReaction?.owner;
    public Reaction? GetNextInQueue => queue.FirstOrDefault();

    protected override void OnCreate() => Instance = this;

    public void AddReaction(Reaction? reaction)
    {
        if (reaction == null || !allowReactionAdding || !reaction.owner.Alive())
            return;
        var source = reaction.sourcePoint ?? reaction.owner.Transform.Position;
        reaction.eventIndex = (Time.Frame, MathF.Round(source.X), MathF.Round(source.Y), MathF.Round(source.Z));
        if (queue.Exists(reaction.IsBarredBy) || active.Exists(reaction.IsBarredBy))
            return;
        // While somebody else's overwriting reaction waits, the weaker ones stay.
        if (queue.TrueForAll(other => other.overwritePriority == OverwritePriority.None || reaction.Overwrites(other)))
            queue.RemoveAll(reaction.Overwrites);
        queue.Add(reaction);
        SortReactionQueue();
    }

    /// <summary>Drops what a unit still has to react to: the dead don't react any more; what runs goes on.</summary>
    public void RemoveEntityReactions(Entity? entity)
    {
        if (!entity.Alive())
            return;
        queue.RemoveAll(reaction => reaction.owner == entity);
        SortReactionQueue();
    }

    void SortReactionQueue()
    {
        if (queue.Count == 0)
            return;
        var sorted = queue.OrderBy(reaction => reaction.primaryPriority).ThenBy(reaction => IsOfLastOwner(reaction) ? 0 : 1);
        if (IsOfLastOwner(sorted.First()))
            sorted = sorted.ThenBy(reaction => reaction.secondaryPriority);
        queue = [.. sorted
            .ThenBy(reaction => reaction.sourcePoint is { } source && reaction.owner.Alive()
                ? Vector3.Distance(source, reaction.owner.Transform.Position)
                : float.MaxValue)
            .ThenBy(reaction => reaction.OwnerAs<Entity>().OrNone()?.attackActions.data.Value ?? -1)
            .ThenBy(reaction => reaction.OwnerAs<Entity>().OrNone()?.turnPriority ?? -1)
            .ThenBy(reaction => reaction.owner.OrNone()?.Id ?? -1)
            .ThenBy(reaction => reaction.secondaryPriority)];
    }

    bool IsOfLastOwner(Reaction reaction) => lastOwnerCache.Alive() && reaction.owner == lastOwnerCache;

    bool Outranks(Reaction reaction) =>
        CurrentReaction == null || reaction.primaryPriority < CurrentReaction.primaryPriority;

    /// <summary>Runs all that is due, one after the other, and interrupts with it what runs already.</summary>
    public IEnumerator HandleReactions()
    {
        if (allowReactionHandling)
            yield return Run(HandleAll());
    }

    IEnumerator HandleAll()
    {
        while (TakeNext() is { } reaction)
            yield return Run(Handle(reaction));
        GlobalEventsManager.Instance.onAllReactionsEnded.Raise();
    }

    Reaction? TakeNext()
    {
        if (GameStateManager.IsOver)
            queue.Clear();
        while (queue.Count > 0 && !active.Contains(queue[0]) && Outranks(queue[0]))
        {
            var next = queue[0];
            queue.RemoveAt(0);
            if ((next.reaction != null || next.isReactionFinished != null) && next.owner.Alive() && next.owner.Object.Active)
                return next;
        }
        return null;
    }

    IEnumerator Handle(Reaction reaction)
    {
        var owner = reaction.owner!;
        active.Add(reaction);
        lastOwnerCache = owner;
        try
        {
            reaction.reactionStart?.Invoke();
            GlobalEventsManager.Instance.onReactionStart.Raise();
            // The steps end with their owner, and so does the wait for them.
            if (reaction.reaction is { } steps)
                yield return owner.Run(steps(reaction));
            while (owner.Alive() && reaction.isReactionFinished?.Invoke() == false)
                yield return reaction.isPause && ShouldHandleReactions ? HandleReactions() : null;
        }
        finally
        {
            lastOwnerCache = owner;
            active.Remove(reaction);
            GlobalEventsManager.Instance.onReactionEnd.Raise();
        }
    }

    /// <summary>A new level begins.</summary>
    public static void Reset() => Instance = null!;
}
