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
    List<WiredListener> Wired { get; }
    void Clear();
}

/// <summary>
/// Who wants to hear of something. Content's listeners come first, then those added by code, each to its end before the
/// next. Handlers may add and remove handlers: the present call goes by the list as it was.
/// </summary>
public abstract class EventListBase<THandler> : IEventList where THandler : Delegate
{
    /// <summary>Those added by code, in their order.</summary>
    internal THandler[] Handlers { get; private set; } = [];

    public List<WiredListener> Wired { get; } = [];

    public bool HasListeners => Handlers.Length > 0 || Wired.Count > 0;

    public void Add(THandler handler) => Handlers = [.. Handlers, handler];

    /// <summary>Takes off the last one that equals this handler.</summary>
    public void Remove(THandler handler)
    {
        var index = Array.LastIndexOf(Handlers, handler);
        if (index >= 0)
            Handlers = [.. Handlers[..index], .. Handlers[(index + 1)..]];
    }

    public void Clear() => Handlers = [];

    /// <summary>The values go beside the call and not in a closure: some lists are raised in every frame.</summary>
    private protected void Each<TOwn>(TOwn own, Action<THandler, TOwn> call) where TOwn : struct, ITuple
    {
        var snapshot = Handlers;
        if (Wired.Count > 0)
            foreach (var listener in Wired.ToArray())
                listener.Invoke(own);
        foreach (var handler in snapshot)
            try
            {
                call(handler, own);
            }
            catch (Exception exception)
            {
                Guard.Report(handler, exception);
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
