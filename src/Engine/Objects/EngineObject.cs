using System.Threading;

namespace Engine;

/// <summary>What can be destroyed while others still hold it. Ask <c>Alive()</c> before using a kept reference.</summary>
public abstract class EngineObject
{
    static int lastId;

    /// <summary>Unique in this run: a last key where sorting needs one.</summary>
    public int Id { get; } = Interlocked.Increment(ref lastId);

    public abstract string Name { get; set; }

    internal bool IsDestroyed { get; private protected set; }

    /// <summary>Destroys this at the end of the frame. Until then it is alive in every way.</summary>
    public void Destroy() => Destruction.AtFrameEnd(this);

    /// <summary>Destroys this once so many game seconds have passed.</summary>
    public void DestroyAfter(float seconds) => Destruction.After(this, seconds);

    public abstract void DestroyNow();

    public override string ToString() => IsDestroyed ? $"{Name} (destroyed)" : Name;
}

/// <summary>The tests that see destruction, which the language's own tests for null can't.</summary>
public static class Life
{
    /// <summary>True for a reference that is set and, if it is an engine object, not destroyed.</summary>
    public static bool Alive([NotNullWhen(true)] this object? reference) =>
        reference is EngineObject engineObject ? !engineObject.IsDestroyed : reference is not null;

    /// <summary>The reference, or null once it is destroyed: <c>target.OrNone()?.Hurt()</c>.</summary>
    public static T? OrNone<T>(this T? reference) where T : class => reference.Alive() ? reference : null;

    /// <summary>Adds to a list that is never emptied. The destroyed go meanwhile: each keeps all its parts in memory.</summary>
    public static void Remember<T>(this List<T> known, T newcomer) where T : EngineObject
    {
        known.RemoveAll(static one => !one.Alive());
        known.Add(newcomer);
    }

    /// <summary>The references in a list that still exist, as a list of its own: the source may change meanwhile.</summary>
    public static List<T> Living<T>(this IEnumerable<T?> references) where T : class
    {
        var living = new List<T>();
        foreach (var reference in references)
            if (reference.Alive())
                living.Add(reference);
        return living;
    }
}
