using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>A listener that content wires: a target's operation, with one fixed argument or what the event tells.</summary>
public sealed class WiredListener
{
    internal readonly Operation Operation;
    public EngineObject? Target;
    public object? Argument;
    public bool HasArgument;

    internal WiredListener(Operation operation) => Operation = operation;

    public string Call => Operation.Name;

    internal void Invoke(ITuple own)
    {
        if (Target.Alive())
            Operation.Run(Target, HasArgument ? [Argument] : [.. Operation.Takes.Select((_, i) => i < own.Length ? own[i] : null)]);
    }
}

/// <summary>An event list of any kind, as content sees it.</summary>
interface IEventList
{
    bool IsWired { get; }
    List<WiredListener> Wired { get; }
    void Clear();
}

/// <summary>
/// Who wants to hear of something. Content's listeners come first, then those added by code, each to its end before the
/// next. Handlers may add and remove handlers: the present call goes by the list as it was.
/// </summary>
public abstract class EventListBase<THandler> : IEventList where THandler : Delegate
{
    THandler[] handlers = [];
    int count;
    List<WiredListener>? wired;

    /// <summary>Few lists ever are, and the others need no room for it.</summary>
    public bool IsWired => wired is { Count: > 0 };
    public List<WiredListener> Wired => wired ??= [];

    public bool HasListeners => count > 0 || IsWired;

    /// <summary>The handlers added by code, in their order.</summary>
    internal THandler[] Handlers => handlers[..count];

    /// <summary>
    /// Adds a handler behind those whom a call under way goes through; all else that changes makes a new array.
    /// </summary>
    public void Add(THandler handler)
    {
        if (count == handlers.Length)
            Array.Resize(ref handlers, Math.Max(1, count * 2));
        handlers[count++] = handler;
    }

    /// <summary>Takes off the last one that equals this handler.</summary>
    public void Remove(THandler handler)
    {
        var index = Array.LastIndexOf(handlers, handler);
        if (index < 0)
            return;
        handlers = [.. handlers[..index], .. handlers[(index + 1)..count]];
        count--;
    }

    public void Clear() => (handlers, count) = ([], 0);

    /// <summary>The values go beside the call and not in a closure: some lists are raised in every frame.</summary>
    private protected void Each<TOwn>(TOwn own, Action<THandler, TOwn> call) where TOwn : struct, ITuple
    {
        var (told, many) = (handlers, count);
        if (IsWired)
            foreach (var listener in Wired.ToArray())
                listener.Invoke(own);
        for (var i = 0; i < many; i++)
            try
            {
                call(told[i], own);
            }
            catch (Exception exception)
            {
                Guard.Report(told[i], exception);
            }
    }
}

public sealed class EventList : EventListBase<Action>
{
    public void Raise() => Each(default(ValueTuple), static (handler, _) => handler());
}

public sealed class EventList<T> : EventListBase<Action<T>>
{
    public void Raise(T value) => Each(ValueTuple.Create(value), static (handler, own) => handler(own.Item1));
}

public sealed class EventList<T1, T2> : EventListBase<Action<T1, T2>>
{
    public void Raise(T1 first, T2 second) => Each((first, second), static (handler, own) => handler(own.first, own.second));
}

public sealed class EventList<T1, T2, T3> : EventListBase<Action<T1, T2, T3>>
{
    public void Raise(T1 first, T2 second, T3 third) =>
        Each((first, second, third), static (handler, own) => handler(own.first, own.second, own.third));
}
