namespace Engine;

/// <summary>What waits to be destroyed, at the end of a frame or after some game time.</summary>
static class Destruction
{
    static readonly List<EngineObject> doomed = [];
    static readonly List<(EngineObject What, double At)> later = [];

    public static void AtFrameEnd(EngineObject what)
    {
        if (!what.IsDestroyed)
            doomed.Add(what);
    }

    public static void After(EngineObject what, float seconds)
    {
        if (!what.IsDestroyed)
            later.Add((what, Time.Now + seconds));
    }

    public static void Run()
    {
        for (var i = 0; i < later.Count; i++)
            if (later[i].At <= Time.Now + Time.Nearly)
            {
                doomed.Add(later[i].What);
                later.RemoveAt(i--);
            }

        // Hooks may doom others, which then go in this same frame.
        for (var i = 0; i < doomed.Count; i++)
            doomed[i].DestroyNow();
        doomed.Clear();
    }

    public static void Reset()
    {
        doomed.Clear();
        later.Clear();
    }
}
