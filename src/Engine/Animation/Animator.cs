namespace Engine;

/// <summary>What one layer of a model plays at the moment.</summary>
public readonly record struct AnimatorState(string Name, int Hash, float NormalisedTime, float Length)
{
    public bool Is(string name) => Name == name;
}

/// <summary>
/// Moves the joints below its object as a state machine says. Parameters are found by name and kind; setting one that the
/// machine doesn't have changes nothing.
/// </summary>
public sealed class Animator : Component
{
    internal static readonly List<Animator> Running = [];

    /// <summary>The states, shared by all models of a kind.</summary>
    [Data]
    public StateMachine? Machine
    {
        get => machine;
        set
        {
            if (machine == value)
                return;
            machine = value;
            Begin();
        }
    }

    /// <summary>How fast everything plays; 1 is as keyed.</summary>
    public float Speed = 1;

    StateMachine? machine;
    float[] values = [];
    AnimatorLayer[] layers = [];
    Pose? pose;

    internal ReadOnlySpan<float> Values => values;

    private protected override void OnRunning(bool running)
    {
        if (running)
            Running.Add(this);
        else
            Running.Remove(this);
    }

    /// <summary>Every parameter's name and kind, in the machine's order.</summary>
    public IEnumerable<(string Name, ParameterKind Kind)> Parameters =>
        machine?.Parameters.Select(parameter => (parameter.Name, parameter.Kind)) ?? [];

    public bool Has(string parameter, ParameterKind kind) => Find(parameter, kind) >= 0;

    public float GetFloat(string parameter) => Get(parameter, ParameterKind.Float);
    public int GetInt(string parameter) => (int)Get(parameter, ParameterKind.Int);
    public bool GetBool(string parameter) => Get(parameter, ParameterKind.Bool) != 0;
    public bool GetTrigger(string parameter) => Get(parameter, ParameterKind.Trigger) != 0;

    public void SetFloat(string parameter, float value) => Set(parameter, ParameterKind.Float, value);
    public void SetInt(string parameter, int value) => Set(parameter, ParameterKind.Int, value);
    public void SetBool(string parameter, bool value) => Set(parameter, ParameterKind.Bool, value ? 1 : 0);

    /// <summary>Stays set until a transition takes it or it is reset.</summary>
    public void SetTrigger(string parameter) => Set(parameter, ParameterKind.Trigger, 1);
    public void ResetTrigger(string parameter) => Set(parameter, ParameterKind.Trigger, 0);

    public int LayerCount => layers.Length;

    /// <summary>The number of a layer; -1 for a name that no layer has.</summary>
    public int LayerIndex(string name) => Array.FindIndex(layers, layer => layer.Name == name);

    public float GetWeight(int layer) => layers[layer].Weight;
    public void SetWeight(int layer, float weight) => layers[layer].Weight = weight;

    /// <summary>What a layer plays; while it fades to another state, that one.</summary>
    public AnimatorState StateOf(int layer = 0) => layer < layers.Length ? layers[layer].State : default;

    /// <summary>Jumps to a state, at a share of its length from 0 to 1. An unknown state changes nothing.</summary>
    public void Play(string state, int layer = 0, float normalisedTime = 0) => CrossFade(state, 0, layer, normalisedTime);

    public void Play(int stateHash, int layer, float normalisedTime)
    {
        if (layer >= 0 && layer < layers.Length)
            layers[layer].Enter(this, layers[layer].Find(stateHash), 0, normalisedTime);
    }

    /// <summary>Jumps to a state, so many seconds into it; far beyond its end is its last pose.</summary>
    public void PlayAt(string state, int layer, float seconds)
    {
        Play(state, layer);
        if (layer >= 0 && layer < layers.Length && layers[layer].State is { Length: > 0 } now && now.Is(state))
            layers[layer].Jump(seconds / now.Length);
    }

    /// <summary>Blends over to a state within so many seconds.</summary>
    public void CrossFade(string state, float seconds, int layer = 0, float normalisedTime = 0)
    {
        if (layer >= 0 && layer < layers.Length)
            layers[layer].Enter(this, layers[layer].Find(state), seconds, normalisedTime);
    }

    internal static void StepAll()
    {
        // Clip events may switch animators on and off.
        for (var i = 0; i < Running.Count; i++)
            Guard.Call(Running[i], static animator => animator.Step(Time.Step));
    }

    void Step(float seconds)
    {
        if (machine is null)
            return;
        if (layers.Length == 0)
            Begin();
        foreach (var layer in layers)
            layer.Step(this, seconds * Speed);
        Show();
    }

    void Show()
    {
        pose ??= new Pose(Object);
        pose.Clear();
        for (var i = 0; i < layers.Length; i++)
            layers[i].Lay(pose, values, isBase: i == 0);
        pose.Apply();
    }

    internal void Take(int trigger) => values[trigger] = 0;

    internal bool IsTrigger(int parameter) => parameter >= 0 && machine!.Parameters[parameter].Kind == ParameterKind.Trigger;

    void Begin()
    {
        values = machine?.Parameters.Select(parameter => parameter.Start).ToArray() ?? [];
        layers = machine?.Layers.Select(layer => new AnimatorLayer(layer)).ToArray() ?? [];
        if (IsCreated)
            Start();
    }

    protected internal override void OnCreate() => Start();

    void Start()
    {
        foreach (var layer in layers)
            layer.Enter(this, 0, 0, 0);
    }

    int Find(string name, ParameterKind kind)
    {
        for (var i = 0; i < values.Length; i++)
            if (machine!.Parameters[i].Name == name && machine.Parameters[i].Kind == kind)
                return i;
        return -1;
    }

    float Get(string name, ParameterKind kind) => Find(name, kind) is var index and >= 0 ? values[index] : 0;

    void Set(string name, ParameterKind kind, float value)
    {
        if (Find(name, kind) is var index and >= 0)
            values[index] = value;
    }
}
