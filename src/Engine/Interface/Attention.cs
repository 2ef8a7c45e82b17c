namespace Engine;

/// <summary>
/// Whoever presses in a hurry means what was there before. So the second of two quick presses counts for what the first was for, or
/// where the player has gone since; and Enter counts for no screen before he can have seen it.
/// </summary>
static class Attention
{
    /// <summary>Real seconds until he sees a change under his pointer, and more than a double click leaves for it.</summary>
    const float glance = 0.3f;

    /// <summary>What he pressed last, or went to since.</summary>
    static SceneObject? meant;

    /// <summary>What that was before something came up. If it is still there, it may now mean something else.</summary>
    static SceneObject? meantBefore;

    /// <summary>Where the pointer was when he pressed.</summary>
    static Vector2 place;

    /// <summary>What the pointer is on.</summary>
    static SceneObject? pointed;

    static float sincePress, sincePointed;

    /// <summary>Real seconds until he can have taken in what came up last.</summary>
    static float untilSeen;

    public static bool HasSeen => sincePress >= Interface.Noticing && untilSeen <= 0;

    public static void Step()
    {
        sincePress += Time.SeenStep;
        untilSeen -= Time.SeenStep;
        sincePointed += Time.SeenStep;
    }

    public static void Point(SceneObject? to) => (pointed, sincePointed) = (to, to == pointed ? sincePointed : 0);

    public static void Renew(float seconds) => (meantBefore, meant, untilSeen) = (meant.OrNone() ?? meantBefore, null, seconds);
    public static void Reset() => (meantBefore, meant, sincePress, untilSeen) = (null, null, Interface.Noticing, 0);

    /// <summary>The player goes there himself.</summary>
    public static void Lead(SceneObject to) => meant = to;

    /// <summary>He can have seen what is under the pointer now, though he has just pressed something else there.</summary>
    public static bool HasSeenPoint => HasLooked || Input.HasMovedFrom(place);

    static bool HasLooked => sincePress >= Interface.Noticing || sincePointed >= glance;

    /// <summary>Answers whether the player means what he presses.</summary>
    public static bool Takes(SceneObject target, bool byPointer)
    {
        // Who follows a button that has jumped away hasn't read what it says now.
        if (target != meant && !(!byPointer ? HasSeen : target == meantBefore ? HasLooked : HasSeenPoint))
            return false;
        (meantBefore, meant, place, sincePress) = (null, target, Input.Pointer, 0);
        return true;
    }
}
