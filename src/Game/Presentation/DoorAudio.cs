/// <summary>A door's sounds.</summary>
public sealed class DoorAudio : Component
{
    public void Open() { }
    public void Close() { }
}
