/// <summary>The lift's last switch: the loudspeakers have their say, and the lift beside this is called.</summary>
public sealed class LiftEvent : GameBehaviour
{
    public void StartLiftEvent()
    {
        GlobalEventsManager.Instance.onPAEventTrigger.Raise(DialogueSystem.TriggerEvents.FinalSwitchHit, 100);
        Get<LiftControl>().OrNone()?.CallLift();
    }
}
