/// <summary>The building's loudspeakers.</summary>
public sealed class Announcements : Component
{
    /// <summary>None in a level without loudspeakers.</summary>
    public static Announcements? Instance { get; private set; }

    /// <summary>What is still to be said.</summary>
    public List<MessageCommand> PAMessageList { get; } = [];

    protected override void OnCreate() => Instance = this;

    public void AddPAMessage(MessageCommand _message) => PAMessageList.Add(_message);
    public void CancelAnnouncements() => PAMessageList.Clear();
    public bool HoldsLineOf(DialoguePool _pool) => PAMessageList.Exists(line => line.pool == _pool);
}
