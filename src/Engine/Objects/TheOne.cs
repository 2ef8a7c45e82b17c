namespace Engine;

/// <summary>The one living instance of a manager, by the four rules that managers follow. The manager's class keeps the field.</summary>
public static class TheOne
{
    /// <summary>The last created wins.</summary>
    public static void LastWins<T>(ref T? one, T newcomer) where T : Component => one = newcomer;

    /// <summary>The first wins; a later one destroys its whole object. True for the winner.</summary>
    public static bool FirstWins<T>(ref T? one, T newcomer) where T : Component
    {
        if (FirstWinsOthersRest(ref one, newcomer))
            return true;
        // Switched off too, so that nothing of it runs in the rest of this frame.
        newcomer.Object.SetActive(false);
        newcomer.Object.Destroy();
        return false;
    }

    /// <summary>The first wins; later ones stay, and nobody asks them. True for the winner.</summary>
    public static bool FirstWinsOthersRest<T>(ref T? one, T newcomer) where T : Component
    {
        if (!one.Alive())
            one = newcomer;
        return one == newcomer;
    }

    /// <summary>Made on an object of its own when somebody asks and none lives.</summary>
    public static T WhenAsked<T>(ref T? one, string name) where T : Component, new()
    {
        if (one.Alive())
            return one;
        // Creation may already set the field.
        var made = new SceneObject(name).Add<T>();
        return one.Alive() ? one : one = made;
    }
}
