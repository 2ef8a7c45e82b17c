/// <summary>A piece of a level's script. Whatever it listens to, it leaves when it is destroyed, if not before.</summary>
public abstract class ScriptBehaviour : GameBehaviour
{
    readonly Listening listening = new();

    protected static GlobalEventsManager Bus => GlobalEventsManager.Instance;

    protected internal void Listen<T>(EventListBase<T> source, T handler) where T : Delegate => listening.Add(source, handler);
    protected void StopListening() => listening.End();

    protected override void OnDestroy() => StopListening();

    /// <summary>What a save has caught in the middle goes on when the loaded game starts.</summary>
    protected void ResumeAtGameStart(Action resume)
    {
        if (InitialisationManager.Instance.OrNone() is { } start)
            start.onGameStartEvery.Add(() =>
            {
                // What was switched off in the middle has nothing to go on with.
                if (this.Alive() && Object.Active)
                    resume();
            });
    }

    /// <summary>Tells of a reference that the level should have set.</summary>
    protected bool Has([NotNullWhen(true)] EngineObject? reference, string field)
    {
        if (reference.Alive())
            return true;
        Log.Error($"{GetType().Name} on {Name} has no {field}.");
        return false;
    }
}
