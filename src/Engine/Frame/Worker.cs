namespace Engine;

/// <summary>Long work that needs no object of a scene, off the main thread so that frames go on.</summary>
public static class Worker
{
    /// <summary>Without a window it is done at once: the same run then takes the same frames every time.</summary>
    public static async Task<T> Run<T>(Func<T> work)
    {
        await Wait.Frame;
        return Loop.Draw == null ? work() : await Task.Run(work);
    }
}
