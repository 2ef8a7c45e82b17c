namespace Engine;

/// <summary>What happens with a state: content names the class under "behaviours" and sets its fields.</summary>
public abstract class StateBehaviour
{
    protected internal virtual void OnEnter(Animator animator, string state) { }
    protected internal virtual void OnStep(Animator animator, string state) { }
    protected internal virtual void OnExit(Animator animator, string state) { }

    /// <summary>
    /// Called for a behaviour of a group, when a state of the group follows one outside, or the other way round.
    /// </summary>
    protected internal virtual void OnGroupEnter(Animator animator) { }
    protected internal virtual void OnGroupExit(Animator animator) { }

    static readonly Lazy<Dictionary<string, Type>> classes = new(() => Classes.All
        .Where(type => type.IsSubclassOf(typeof(StateBehaviour)) && !type.IsAbstract).ToDictionary(type => type.Name));

    internal StateBehaviour Copy() => (StateBehaviour)MemberwiseClone();

    internal static List<StateBehaviour> ReadAll(Node owner) => [.. owner["behaviours"].Items.Select(Read).OfType<StateBehaviour>()];

    static StateBehaviour? Read(Node node)
    {
        if (!classes.Value.TryGetValue(node.Label, out var type))
        {
            node.Unknown("state behaviour", node.Label, classes.Value.Keys);
            return null;
        }
        var behaviour = (StateBehaviour)Activator.CreateInstance(type)!;
        new Filling(Templates.Find).Fill(behaviour, node.Body);
        return behaviour;
    }
}
