namespace Engine;

/// <summary>Runs game code so that an exception costs one call, not the frame.</summary>
static class Guard
{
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

    public static void Report(Delegate listener, Exception exception) =>
        Log.Error($"{listener.Method.DeclaringType?.Name}.{listener.Method.Name}", exception);

    public static void Report(object owner, Exception exception) => Log.Error($"{owner.GetType().Name} on {owner}", exception);
}
