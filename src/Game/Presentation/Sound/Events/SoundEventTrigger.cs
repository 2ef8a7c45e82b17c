/// <summary>A volume that begins and ends sounds when the player's view comes into it and leaves it.</summary>
public sealed class SoundEventTrigger : Component, IChecked
{
    /// <summary>Played when the view comes in, and when it leaves.</summary>
    public List<SoundEvent> enterTriggeredAudioEvents = [], exitTriggeredAudioEvents = [];

    /// <summary>Coming in ends the sounds that leaving began.</summary>
    public bool stopExitEventsOnEnter;

    /// <summary>Leaving ends the sounds that coming in began.</summary>
    public bool stopEnterEventsOnExit;

    SceneObject? visitor;

    protected override void OnTriggerEnter(Collider other) =>
        Cross(other, stopExitEventsOnEnter ? exitTriggeredAudioEvents : [], enterTriggeredAudioEvents);

    protected override void OnTriggerExit(Collider other) =>
        Cross(other, stopEnterEventsOnExit ? enterTriggeredAudioEvents : [], exitTriggeredAudioEvents);

    // The visitor outlives the level, and would take its loops along into the menus.
    protected override void OnDestroy()
    {
        if (visitor.Alive())
            Stop(enterTriggeredAudioEvents.Concat(exitTriggeredAudioEvents), visitor);
    }

    void Cross(Collider other, List<SoundEvent> ending, List<SoundEvent> beginning)
    {
        if (!other.Get<AttachToSceneCamera>().Alive())
            return;
        Stop(ending, visitor = other.Object);
        foreach (var sound in beginning)
        {
            Log.Info($"Posting audio event {sound} with id {sound.Id}");
            sound.Post(visitor);
        }
    }

    static void Stop(IEnumerable<SoundEvent> sounds, SceneObject on)
    {
        foreach (var sound in sounds)
        {
            Log.Info($"Stopping audio event {sound} with id {sound.Id}");
            sound.Stop(on);
        }
    }

    public void Check(Mistakes mistakes)
    {
        if (Get<Collider>().OrNone() is not { IsTrigger: true })
            mistakes.Add("it needs a collider with isTrigger beside it to work.");
    }
}
