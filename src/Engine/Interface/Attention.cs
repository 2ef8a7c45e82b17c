namespace Engine;

/// <summary>
/// Whoever presses in a hurry means what was there before. So the second of two quick presses counts for what the first was for, or
/// where the player has gone since; and Enter counts for no screen before he can have seen it.
/// </summary>
static class Attention
{
    /// <summary>Real seconds until he can have seen what is new.</summary>
    const float noticing = 0.5f;

    /// <summary>What he pressed last, or went to since.</summary>
    static SceneObject? meant;

    /// <summary>Where the pointer was when he pressed.</summary>
    static Vector2 place;

    static float sincePress, sinceNews;

    public static bool HasSeen => MathF.Min(sincePress, sinceNews) >= noticing;

    public static void Step()
    {
        sincePress += Time.SeenStep;
        sinceNews += Time.SeenStep;
    }

    public static void Renew() => (meant, sinceNews) = (null, 0);
    public static void Reset() => (meant, sincePress, sinceNews) = (null, noticing, noticing);

    /// <summary>The player goes there himself.</summary>
    public static void Lead(SceneObject to) => meant = to;

    /// <summary>Answers whether the player means what he presses.</summary>
    public static bool Takes(SceneObject target, bool byPointer)
    {
        if (target != meant && !(byPointer ? sincePress >= noticing || Input.HasMovedFrom(place) : HasSeen))
            return false;
        (meant, place, sincePress) = (target, Input.Pointer, 0);
        return true;
    }
}
