/// <summary>A plan has gone wrong by the battle's own luck. It fails a test, unless the player tries again.</summary>
sealed class Setback(string message) : Exception(message)
{
    public static void Unless(bool isAsPlanned, string otherwise)
    {
        if (!isAsPlanned)
            throw new Setback(otherwise);
    }
}
