/// <summary>What may take the place of what, among the reactions of one unit.</summary>
public enum OverwritePriority { None = 0, Sound = 100, Alert = 200, Sight = 300, Hit = 400 }

/// <summary>Something that answers an event, and waits until whoever acts can be interrupted.</summary>
public sealed class Reaction
{
    public string name = "";

    /// <summary>The kind of it: doors say "Open Door".</summary>
    public string reactionType = "";

    /// <summary>Called once when it begins.</summary>
    public Action? reactionStart;

    /// <summary>Its steps.</summary>
    public Func<Reaction, IEnumerator>? reaction;

    /// <summary>Asked in every frame after its steps; it ends when this says so, or is taken away.</summary>
    public Func<bool>? isReactionFinished;

    /// <summary>It does nothing of its own and only waits: whatever outranks it cuts in at any moment.</summary>
    public bool isPause;

    /// <summary>Who reacts. Without an owner it never runs.</summary>
    public Component? owner;

    /// <summary>A smaller one runs first, and interrupts.</summary>
    public int primaryPriority;
    public int secondaryPriority;
    public OverwritePriority overwritePriority;

    /// <summary>What it is about; the nearest to its owner runs first.</summary>
    public Vector3? sourcePoint;

    // The frame and the place of what caused it: one event may bring its unit several reactions.
    internal (int Frame, float X, float Y, float Z) eventIndex;

    public T? OwnerAs<T>() where T : Component => owner.OrNone() as T;

    public void OutputDebug(string prefix) => Log.Info($"{prefix}Reaction: {(name == "" ? reaction?.Method.Name : name)}\n"
        + $"Owner: {owner}\nPrimary: {primaryPriority}\nSecondary: {secondaryPriority}\n");

    /// <summary>An older reaction of the same owner leaves no room for this one.</summary>
    internal bool IsBarredBy(Reaction older) => Competes(older)
        && (overwritePriority < older.overwritePriority
            || overwritePriority == older.overwritePriority && eventIndex != older.eventIndex);

    internal bool Overwrites(Reaction older) => Competes(older) && overwritePriority > older.overwritePriority;

    bool Competes(Reaction other) => owner == other.owner
        && overwritePriority != OverwritePriority.None && other.overwritePriority != OverwritePriority.None;
}
