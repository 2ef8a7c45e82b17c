using System.Reflection;

namespace Engine;

/// <summary>A listener that content wires: a target's operation, with one fixed argument or the event's own.</summary>
public sealed class WiredListener
{
    public EngineObject? Target;
    public required MethodInfo Operation;
    public object? Argument;
    public bool HasArgument;

    public string Call => Operation.Name;

    internal void Invoke(object? own)
    {
        if (Target.Alive())
            Calls.Invoke(Operation, Target, Operation.GetParameters() is [] ? [] : [HasArgument ? Argument : own]);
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
    private protected void Each<TFirst, TRest>(TFirst own, TRest rest, Action<THandler, TFirst, TRest> call)
    {
        var snapshot = Handlers;
        if (Wired.Count > 0)
            foreach (var listener in Wired.ToArray())
                listener.Invoke(own);
        foreach (var handler in snapshot)
            try
            {
                call(handler, own, rest);
            }
            catch (Exception exception)
            {
                Guard.Report(handler, exception);
            }
    }
}

public sealed class EventList : EventListBase<Action>
{
    public void Raise() => Each<object?, int>(null, 0, static (handler, _, _) => handler());
}

public sealed class EventList<T> : EventListBase<Action<T>>
{
    public void Raise(T value) => Each(value, 0, static (handler, value, _) => handler(value));
}

public sealed class EventList<T1, T2> : EventListBase<Action<T1, T2>>
{
    public void Raise(T1 first, T2 second) => Each(first, second, static (handler, first, second) => handler(first, second));
}

public sealed class EventList<T1, T2, T3> : EventListBase<Action<T1, T2, T3>>
{
    public void Raise(T1 first, T2 second, T3 third) =>
        Each(first, (second, third), static (handler, first, rest) => handler(first, rest.second, rest.third));
}
