/// <summary>
/// Puts a pause among the units' reactions, which lasts until the level ends it with <see cref="StopReaction"/>.
/// </summary>
public sealed class ReactionAction : GameAction
{
    /// <summary>A smaller one runs first, and interrupts.</summary>
    public int primaryPriority;

    /// <summary>Decides among pauses of one primary priority.</summary>
    public int secondaryPriority;

    /// <summary>Which of its own earlier pauses it takes the place of.</summary>
    public OverwritePriority overwrite;

    /// <summary>The pause has come to its turn.</summary>
    public readonly EventList onReaction = new();

    /// <summary>The pause was ended.</summary>
    public readonly EventList onFinish = new();

    readonly Queue<Reaction> reactions = [];

    protected override void OnAction()
    {
        if (!IsActiveAndEnabled)
            return;
        var pause = new Reaction
        {
            name = $"GameAction: {Name}",
            owner = this,
            reactionStart = onReaction.Raise,
            isReactionFinished = () => false,
            isPause = true,
            primaryPriority = primaryPriority,
            secondaryPriority = secondaryPriority,
            overwritePriority = overwrite,
            sourcePoint = Transform.Position,
        };
        Reactions.Instance.AddReaction(pause);
        reactions.Enqueue(pause);
    }

    /// <summary>Ends the oldest pause. An action that is switched off can't: switch it on first.</summary>
    public void StopReaction()
    {
        if (!IsActiveAndEnabled || !reactions.TryDequeue(out var oldest))
            return;
        (oldest.reactionStart, oldest.isReactionFinished) = (null, null);
        onFinish.Raise();
    }
}
