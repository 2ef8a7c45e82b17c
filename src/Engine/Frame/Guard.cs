namespace Engine;

/// <summary>Runs game code so that an exception costs one call, not the frame.</summary>
static class Guard
{
    /// <summary>Tells each who listens to a callback of the engine, also after one of them has failed.</summary>
    public static void Raise<T>(Action<T>? callback, T value)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(callback))
            try
            {
                listener(value);
            }
            catch (Exception exception)
            {
                Log.Error($"{listener.Method.DeclaringType?.Name}.{listener.Method.Name}", exception);
            }
    }

    public static void Call<T>(T owner, Action<T> call) where T : class
    {
        try
        {
            call(owner);
        }
        catch (Exception exception)
        {
            Report(owner, exception);
        }
    }

    public static void Report(object owner, Exception exception) => Log.Error($"{owner.GetType().Name} on {owner}", exception);
}
