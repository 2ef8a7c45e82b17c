/// <summary>Counts what the player does toward the challenges.</summary>
public static class ChallengeEventManager
{
    public static void LogChallengeEvent(string _event, string _value) { }
}
