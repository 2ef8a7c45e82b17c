namespace Engine;

/// <summary>The actions of a game by name, with the bindings that a file gives them.</summary>
public class ActionSet : IAsset<ActionSet>
{
    readonly Dictionary<string, InputAction> actions = [];

    public static string Folder => "controls";

    public IReadOnlyCollection<InputAction> All => actions.Values;

    /// <summary>The action of that name; one that nothing triggers if the set has none.</summary>
    public InputAction this[string name] => actions.GetValueOrDefault(name) ?? new InputAction(name);

    public bool Has(string name) => actions.ContainsKey(name);

    /// <summary>Written "Pan Up: [W, LeftStickUp]", or with a threshold "Zoom: { by: [RightTrigger], from: 0.8 }".</summary>
    public static ActionSet Read(Node file)
    {
        var set = new ActionSet();
        foreach (var (name, written) in file.Entries)
            set.actions[name] = new InputAction(name)
            {
                Bindings = [.. (written.IsMap ? written["by"] : written).Items.Select(Binding.Read)],
                Threshold = written.IsMap ? written["from"].Float(InputAction.UsualThreshold) : InputAction.UsualThreshold,
            };
        return set;
    }

    /// <summary>Takes over the bindings of another set, which stays as it was written, and the actions that only it has.</summary>
    public void BindLike(ActionSet other)
    {
        foreach (var (name, action) in other.actions)
            (actions.GetValueOrDefault(name) ?? Add(name, action.Threshold)).Bindings = [.. action.Bindings];
    }

    protected InputAction Add(string name, float threshold = InputAction.UsualThreshold) =>
        actions[name] = new(name) { Threshold = threshold };
}
