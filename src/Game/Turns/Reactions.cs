/// <summary>The battle's reactions, in the order in which they will run.</summary>
public sealed class Reactions : Component
{
    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static Reactions Instance { get; private set; } = null!;

    /// <summary>Waiting, the next one first.</summary>
    public List<Reaction> queue { get; private set; } = [];

    /// <summary>Running; each was interrupted by the one behind it.</summary>
    public List<Reaction> active { get; } = [];

    /// <summary>Off: new ones are ignored.</summary>
    public bool allowReactionAdding { get; set; } = true;

    /// <summary>Off: those that wait go on waiting.</summary>
    public bool allowReactionHandling { get; set; } = true;

    public bool IsReacting => active.Count > 0 || queue.Count > 0;

    /// <summary>
    /// A reaction is due. Long actions ask this at each step, and then wait for <see cref="HandleReactions"/>.
    /// </summary>
    public bool ShouldHandleReactions => throw new NotImplementedException();
    public Reaction? CurrentReaction => active.LastOrDefault();
    public Component? CurrentOwner => CurrentReaction?.owner;

    protected override void OnCreate() => Instance = this;

    public void AddReaction(Reaction? _reaction) => throw new NotImplementedException();
    public void RemoveEntityReactions(Entity? _entity) => throw new NotImplementedException();
    public IEnumerator HandleReactions() => throw new NotImplementedException();

    /// <summary>A new level begins.</summary>
    public static void Reset() => Instance = null!;
}
