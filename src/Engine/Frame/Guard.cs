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
            Log.Error($"{owner.GetType().Name} on {owner}", exception);
        }
    }
}
