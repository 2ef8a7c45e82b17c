/// <summary>A door's sounds. What isn't set is silent.</summary>
public sealed class DoorAudio : Component
{
    /// <summary>Heard when the door begins to open.</summary>
    public SoundEvent DoorOpenAudio;

    /// <summary>Heard when the door begins to close.</summary>
    public SoundEvent DoorCloseAudio;

    public void Open() => DoorOpenAudio.Post(Object);
    public void Close() => DoorCloseAudio.Post(Object);
}
