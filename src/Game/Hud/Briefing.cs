/// <summary>What a level tells the player about itself.</summary>
public sealed class Briefing : Component
{
    /// <summary>What each side has to do. "{0}" is the number of humans who are left.</summary>
    public string swarmGoal = "";
    public string garrisonGoal = "";

    /// <summary>How its locked doors are opened.</summary>
    public string lockedDoor = "";

    /// <summary>A note on the screen, for a level's triggers.</summary>
    public void Tell(string note) => InfoNotificationManager.Instance.OrNone()?.DisplayNotificationToPlayer(note);
}
