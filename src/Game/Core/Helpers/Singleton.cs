using System.Threading;

namespace QUON.Utils;

/// <summary>A service of which there is one for the whole run: the first created, or one made when somebody asks.</summary>
public abstract class Singleton<T> : Component where T : Singleton<T>, new()
{
    static readonly Lock padlock = new();
    static T? _instance;

    /// <summary>Null only while the program ends: hooks that run then ask <c>Alive()</c>.</summary>
    [SuppressMessage("Design", "CA1000", Justification = "Asked of the service itself: PlayerState.Instance.")]
    public static T Instance
    {
        get
        {
            if (Loop.IsEnding)
                return null!;
            lock (padlock)
                return _instance.Alive() ? _instance : _instance = FindOrMake();
        }
    }

    static T FindOrMake()
    {
        // One placed in a scene may be asked before its own creation step.
        if (Scenes.All<T>() is [var first, ..] placed)
        {
            if (placed.Count > 1)
                Log.Error("[Singleton] Something went really wrong  - there should never be more than 1 singleton! "
                    + "Reopenning the scene might fix it.");
            else
                Log.Info($"[Singleton] Using instance already created: {first.Name}");
            return first;
        }
        var made = new SceneObject($"[S] {typeof(T)}").Add<T>();
        Log.Info($"[Singleton] An instance of {typeof(T)} is needed in the scene, so '{made.Name}' was created.");
        return made;
    }

    protected override void OnCreate()
    {
        if (TheOne.FirstWins(ref _instance, (T)this))
            Object.Survive();
    }
}
