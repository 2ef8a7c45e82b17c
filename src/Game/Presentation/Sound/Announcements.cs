/// <summary>The voice from the loudspeakers.</summary>
public sealed class Announcements : Component
{
    /// <summary>None where nobody announces anything.</summary>
    public static Announcements? Instance { get; private set; }

    /// <summary>What is still to be said.</summary>
    public List<string> PAMessageList { get; } = [];

    protected override void OnCreate() => Instance = this;
}
