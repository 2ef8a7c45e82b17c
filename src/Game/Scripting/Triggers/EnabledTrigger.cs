/// <summary>A trigger that listens for as long as it is switched on, and again whenever it is switched on anew.</summary>
public abstract class EnabledTrigger : Trigger
{
    protected abstract void StartListening();

    protected sealed override void OnEnable() => StartListening();
    protected sealed override void OnDisable() => StopListening();
}
