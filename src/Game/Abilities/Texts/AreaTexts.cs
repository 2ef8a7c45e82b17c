/*
 * Words an area and its filter for descriptions. PlainEnglish puts the phrase of FormatTargetTypes
 * before AreaString, which joins shape, origin and walls. Area triggers use AreaString by itself,
 * after a phrase of their own, so it must read well without the filter.
 */
using Game.Abilities;

// An area in plain English.
public sealed partial class AoEConfig
{
    /// <summary>
    /// A Circle of radius 2 around the User that no wall lets through gives "2 tiles of the User,
    /// but not through walls".
    /// </summary>
    public string AreaString => $"{Shape} of the {origin}, " + (allowThroughLowWalls, allowThroughHighWalls) switch
    {
        (true, true) => "even through low and high walls",
        (true, false) => "even through low walls",
        (false, true) => "even through high walls",
        _ => "but not through walls",
    };

    string Shape => area switch
    {
        AoEArea.Box => $"a {Size} box",
        AoEArea.Circle => $"{radius} {TileWord}",
        AoEArea.Cross => $"{Size} {TileWord} (cross shape)",
        AoEArea.FrontBox => $"a {Size} box immediately in front",
        AoEArea.Cone => $"a cone {radius} tiles long and {angle} degrees wide",
        AoEArea.VisionCone => "the vision cone",
        AoEArea.AttackCone => "the attack cone",
        _ => "",
    };

    string Size => $"{dimensions.x} x {dimensions.y}";
    string TileWord => Maths.Nearly(radius, 1) ? "tile" : "tiles";

    public string PlainEnglish(string _conjunction, bool _usesPlural)
    {
        var what = TargetConfig.FormatTargetTypes(targetConfig.targetTypes, _conjunction, _usesPlural);
        // An exact comparison, not a test for the flag: User together with any other flag still
        // gets its area. Alone, it reads "the user" and not "the user within 2 tiles of the user".
        var isOnlyUser = targetConfig.targetTypes == TargetConfig.EffectTargetTypes.User && origin == TargetType.User;
        return (isOnlyUser ? what : $"{what} within {AreaString}").ToLowerInvariant();
    }
}

// A filter in plain English.
public sealed partial class TargetConfig
{
    public static string FormatTargetTypes(EffectTargetTypes types, string conjunction, bool _usePlural)
    {
        var phrases = new List<string>();
        // NotUser is worded here unless User is set too; then the next phrase carries it, so it
        // appears only once.
        if (Any(unitTypes))
            phrases.Add(Units() + (Any(EffectTargetTypes.NotUser) && !Any(EffectTargetTypes.User) ? notUser : ""));
        if (Any(EffectTargetTypes.User))
            phrases.Add("the user" + (Any(EffectTargetTypes.NotUser) ? notUser : ""));
        if (Any(EffectTargetTypes.Tile | EffectTargetTypes.NotUserTile | EffectTargetTypes.UserTile))
            phrases.Add(Tiles());
        return phrases.Count == 0 ? "something" : phrases.FormatList(conjunction);

        bool Any(EffectTargetTypes wanted) => (types & wanted) != 0;
        string Either(string many, string one) => _usePlural ? many : one;

        // Corpses are named only for IsDead without IsAlive. Friend and Enemy together match
        // neither single side and fall through to the neutral words.
        string Units() => (types & sides, Any(EffectTargetTypes.IsDead) && !Any(EffectTargetTypes.IsAlive)) switch
        {
            (EffectTargetTypes.Friend, true) => Either("all friendly corpses", "a friendly corpse"),
            (EffectTargetTypes.Enemy, true) => Either("all enemy corpses", "an enemy corpse"),
            (_, true) => Either("all corpses", "a corpse"),
            (EffectTargetTypes.Friend, _) => Either("all friends", "a friend"),
            (EffectTargetTypes.Enemy, _) => Either("all enemies", "an enemy"),
            _ => Either("all units", "a unit"),
        };

        // Called only when one of the three flags is set, so with the first two missing it must be
        // UserTile. NotUserTile and UserTile together cover all tiles.
        string Tiles() => (Any(EffectTargetTypes.Tile), Any(EffectTargetTypes.NotUserTile),
            Any(EffectTargetTypes.UserTile)) switch
        {
            (true, true, _) or (false, true, false) =>
                Either("all tiles that aren't the user's tile", "a tile that isn't the user's tile"),
            (false, false, _) => "the user's tile",
            _ => Either("all tiles", "a tile"),
        };
    }

    const string notUser = ", but only units that aren't the user";
}
