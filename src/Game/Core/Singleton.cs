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
            {
                // One placed in a scene may be asked before its own creation step.
                if (!_instance.Alive())
                    _instance = Scenes.First<T>();
                if (!_instance.Alive())
                    Log.Info($"[Singleton] An instance of {typeof(T)} is needed, so it was created.");
                return TheOne.WhenAsked(ref _instance, $"[S] {typeof(T)}");
            }
        }
    }

    protected override void OnCreate()
    {
        if (TheOne.FirstWins(ref _instance, (T)this))
            Object.Survive();
    }
}
