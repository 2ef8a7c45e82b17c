/// <summary>Lives for the whole run: makes the player's volumes heard, and knows the events that every battle has.</summary>
public sealed class GlobalAudioManager : Component
{
    static GlobalAudioManager? instance;

    /// <summary>The events of a battle's interface.</summary>
    public readonly AudioEventData battleAudioData = new();

    public static GlobalAudioManager? Instance => instance;

    /// <summary>None in a run without sound.</summary>
    public static AudioEventData? BattleSounds => instance.OrNone()?.battleAudioData;

    protected override void OnCreate()
    {
        if (!TheOne.FirstWins(ref instance, this))
            return;
        Object.Survive();
        AudioSettings.Load();
    }

    public void PlayAudioEvent(SoundEvent sound) => sound.Post(Object);
}

public sealed class AudioEventData
{
    /// <summary>Heard when each side's turn starts.</summary>
    public SoundEvent onTurnStartAlien, onTurnStartHuman;

    /// <summary>Heard at every tap on an active ability.</summary>
    public SoundEvent activeAbilityButtonClick;

    /// <summary>Heard when an alien's path is shown.</summary>
    public SoundEvent onTileSelect;
}

public static class BattleAudioManagerExtensions
{
    /// <summary>Plays an event wherever the player looks.</summary>
    public static void PostOnPlayerListener(this SoundEvent soundEvent)
    {
        if (AttachToSceneCamera.Instance.OrNone() is { } anchor)
            soundEvent.Post(anchor.Object);
        else
            Log.Error("AttachToSceneCamera object not found, unable to post audio event on player listener");
    }
}
