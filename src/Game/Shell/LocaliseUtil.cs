/// <summary>Texts in the player's language.</summary>
public static class LocaliseUtil
{
    /// <summary>The term itself, as long as nobody has written its text.</summary>
    public static string GetTerm(string _term) => _term;
}
