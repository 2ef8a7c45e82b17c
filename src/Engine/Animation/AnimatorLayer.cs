/*
 * Runs one layer of a state machine for one animator, as a stack of states whose last entry is the
 * current one and whose earlier ones are still being faded over. Enter pushes a state, Step
 * advances them all and then looks for a transition, and Lay puts their clips on the pose from the
 * bottom up. Behaviours and clip events may call back into Enter in the middle of a step, so Step
 * compares the top again after running them.
 */
namespace Engine;

/// <summary>The states of one layer: the one that plays, and those that still fade out below it.</summary>
sealed class AnimatorLayer(StateMachine.Layer design)
{
    readonly List<Playing> playing = [];

    // All models of a kind share the design, while a behaviour remembers things of one.
    Dictionary<StateBehaviour, StateBehaviour>? ownBehaviours;

    public string Name => design.Name;
    public float Weight { get; set; } = design.Weight;

    public AnimatorState State => playing.Count > 0 && playing[^1] is var top
        ? new(top.State.Name, top.State.Hash, top.Phase, top.Length)
        : default;

    public int Find(string state) => design.Find(state);
    public int Find(int hash) => design.Find(hash);

    /// <summary>
    /// Needs a playing state. Events between the old phase and the new one don't fire, since the
    /// next step counts from here.
    /// </summary>
    public void Jump(float phase) => playing[^1].Phase = phase;

    /// <summary>Leaves the present state and enters another, in that order; a state outside the layer changes nothing.</summary>
    public void Enter(Animator animator, int index, float seconds, float phase)
    {
        if (index < 0 || index >= design.States.Count)
            return;
        var (old, state) = (playing.Count > 0 ? playing[^1].State : null, design.States[index]);
        if (old is not null)
            Leave(animator, old, state);
        if (seconds <= 0)
            playing.Clear();
        // The length is worked out at once because Animator.PlayAt divides by it before any step
        // has run.
        playing.Add(new Playing(state, seconds) { Phase = phase, Length = state.LengthAt(animator.Values) });
        foreach (var behaviour in state.GroupBehaviours)
            if (old?.GroupBehaviours.Contains(behaviour) != true)
                Own(behaviour).OnGroupEnter(animator);
        foreach (var behaviour in state.Behaviours)
            Own(behaviour).OnEnter(animator, state.Name);
    }

    void Leave(Animator animator, StateMachine.State old, StateMachine.State next)
    {
        foreach (var behaviour in old.Behaviours)
            Own(behaviour).OnExit(animator, old.Name);
        foreach (var behaviour in old.GroupBehaviours)
            if (!next.GroupBehaviours.Contains(behaviour))
                Own(behaviour).OnGroupExit(animator);
    }

    public void Step(Animator animator, float seconds)
    {
        if (playing.Count == 0)
            return;
        var top = playing[^1];
        for (var i = 0; i < playing.Count; i++)
            playing[i].Advance(animator, seconds, isLeading: playing[i] == top);
        // An event may have begun another state, which starts from here.
        if (playing.Count == 0 || playing[^1] != top)
            return;
        // Once the top has faded in, it alone stays and becomes the bottom, which Lay shows at
        // full weight.
        if (top.Faded >= 1)
            playing.RemoveRange(0, playing.Count - 1);
        foreach (var behaviour in top.State.Behaviours)
            Own(behaviour).OnStep(animator, top.State.Name);
        if (playing[^1] == top && (Next(animator, top, design.FromAny, isFromAny: true) ?? Next(animator, top, top.State.Next, isFromAny: false)) is { } way)
            Enter(animator, way.To, way.Over, 0);
    }

    /// <summary>
    /// Copies a behaviour at its first use and keeps the copy for the layer's life, so what it
    /// remembers outlasts leaving the state.
    /// </summary>
    StateBehaviour Own(StateBehaviour shared) =>
        (ownBehaviours ??= []).TryGetValue(shared, out var own) ? own : ownBehaviours[shared] = shared.Copy();

    StateMachine.Transition? Next(Animator animator, Playing top, List<StateMachine.Transition> ways, bool isFromAny)
    {
        foreach (var way in ways)
        {
            // Without a trigger, a way from any state back into the one that plays is passed over;
            // a condition that stays true would restart it at each step.
            if (top.Phase < way.After || isFromAny && design.States[way.To] == top.State && !way.HasTrigger(animator))
                continue;
            if (!way.Holds(animator.Values))
                continue;
            // Triggers are used up only here, once the whole way holds, so a way that fails leaves
            // them set for others.
            foreach (var condition in way.When)
                if (animator.IsTrigger(condition.Parameter))
                    animator.Take(condition.Parameter);
            return way;
        }
        return null;
    }

    public void Lay(Pose pose, ReadOnlySpan<float> values, bool isBase)
    {
        if (Weight <= 0 || playing.Count == 0)
            return;
        // A state without a clip lets the layers before show through, so what it follows fades out.
        var weight = playing[^1].State.Clips.Count > 0 ? Weight : Weight * (1 - playing[^1].Faded);
        // The bottom state counts in full and each later one by its fade: 0.05 seconds into a fade
        // of 0.2, the new state is laid over at a quarter.
        foreach (var state in playing)
            state.Lay(pose, values, weight * (state == playing[0] ? 1 : state.Faded), isBase);
    }

    /// <summary>A state on its way: its phase counts rounds of the clip, so 1.5 is the middle of the second.</summary>
    sealed class Playing(StateMachine.State state, float fade)
    {
        float age;

        public StateMachine.State State => state;
        public float Phase { get; set; }
        public float Length { get; set; }
        public float Faded => fade <= 0 ? 1 : MathF.Min(age / fade, 1);

        public void Advance(Animator animator, float seconds, bool isLeading)
        {
            age += seconds;
            Length = state.LengthAt(animator.Values);
            var before = Phase;
            Phase += state.Rate(animator.Values, Length) * seconds;
            // Only the leading state fires events; one that fades out moves on silently.
            if (isLeading && state.Main(animator.Values) is { } clip)
                ClipEvents.Fire(animator.Object, clip, before, Phase);
        }

        public void Lay(Pose pose, ReadOnlySpan<float> values, float weight, bool isBase)
        {
            var (low, high, share) = state.Between(values);
            if (low is not null)
                pose.Lay(low, Phase, weight, isBase);
            // Both clips are laid at the same phase, which keeps them in step whatever their
            // lengths.
            if (high is not null && share > 0)
                pose.Lay(high, Phase, weight * share, isBase);
        }
    }
}
