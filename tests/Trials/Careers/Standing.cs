using Tarnwick.Saving;
using Tarnwick.Utils;

/// <summary>How far a campaign is, as a save tells it.</summary>
/// <param name="Id">The campaign.</param>
/// <param name="Gains">What was won, each victory by itself, and learnt.</param>
/// <param name="Battle">The one that is under way; empty between them.</param>
/// <param name="Bought">So many upgrades, in that battle.</param>
sealed record Standing(string Id, HashSet<string> Gains, string Battle = "", string Mission = "", int Turn = 0, int Bought = 0)
{
    /// <summary>The game as it stands, read as its save would be.</summary>
    public static Standing Now => Of(SaveManager.SaveGame("now", "", isAutosave: false));

    public Standing BetweenBattles => new(Id, Gains);

    public static Standing Of(JSONObject save)
    {
        var head = SaveManager.ReadHead(save["SLOTINFO"]);
        var parts = (
            from entry in save["PREFABDATA"]!.All("PREFAB").Concat(save["LEVELDATA"]!.All("GAMEOBJECT"))
            from part in entry.All("COMPONENT")
            select (Name: entry.GetFieldAsString("NAME"), Part: part)).ToLookup(found => found.Part.GetFieldAsString("TYPE"));
        var missions = parts["Mission"].ToList();
        var victories = missions.Where(mission => Says(mission.Part, "completed")).SelectMany(mission =>
            Enumerable.Range(1, Math.Max(1, Number(mission.Part, "victories"))).Select(time => $"{mission.Name} won, {time}"));
        var mutations = parts["Game.Mutagen.MutagenUpgradeSlot"].Where(slot => Says(slot.Part, "active")).Select(slot => slot.Name);
        return new(missions[0].Part.GetFieldAsString("campaign"), [.. victories, .. mutations], head.battleId,
            Campaign.Progress.GetMissionWithIndex(head.missionIndex).OrNone()?.Name ?? "",
            parts["TurnManager"].Select(turns => Number(turns.Part, "turnsPassed") + 1).FirstOrDefault(),
            parts["EntityUpgrades"].Sum(unit => unit.Part["unlockedUpgrades"]?.Fields.Count ?? 0));
    }

    /// <summary>Nothing of the other is missing here. A battle isn't, either, once its mission is won.</summary>
    public bool Holds(Standing other) => Id == other.Id && other.Gains.IsSubsetOf(Gains)
        && (other.Battle == "" || other.Battle == Battle && (other.Turn, other.Bought).CompareTo((Turn, Bought)) <= 0
            || VictoriesIn(other.Mission) > other.VictoriesIn(other.Mission));

    public bool IsSame(Standing other) => Holds(other) && other.Holds(this);

    public override string ToString() => string.Join(", ", Gains.Order().Prepend($"campaign {Id}"))
        + (Battle == "" ? "" : $", {Mission} in turn {Turn} with {Bought} upgrades");

    int VictoriesIn(string mission) => Gains.Count(gain => gain.StartsWith($"{mission} won", StringComparison.Ordinal));
    static bool Says(JSONObject part, string member) => part.GetFieldAsString(member) == "True";
    static int Number(JSONObject part, string member) => int.TryParse(part.GetFieldAsString(member), out var number) ? number : 0;
}
