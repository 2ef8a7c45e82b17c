using Game.Mutagen;

namespace Tarnwick.Saving;

/// <summary>The head of a save: what the lists of slots show.</summary>
public sealed class SlotInfo
{
    [GameSave] public string saveName = "";
    [GameSave] public string saveDate = "";
    [GameSave] public string gameTime = "";

    /// <summary>The index of the mission that was under way; -1 when none was.</summary>
    [GameSave] public int missionIndex;
    [GameSave] public bool isAutosave;

    /// <summary>The campaign to which that mission belongs; empty when there was none, and in older saves.</summary>
    [GameSave] public string campaign = "";

    /// <summary>How often that mission had been won before.</summary>
    [GameSave] public int victories;

    /// <summary>The battle that a load brings back; empty when none was open.</summary>
    [GameSave] public string battleId = "";

    /// <summary>How many rounds of that battle were over.</summary>
    [GameSave] public int turnsPassed;

    /// <summary>The instant at which it was made, by which saves are sorted; empty in older ones.</summary>
    [GameSave] public string savedAt = "";

    /// <summary>
    /// Names the campaign, the missions that are won in it, each with its mutagen, and its mutations, in few letters. Older saves don't
    /// tell the mutagen, and still older ones nothing.
    /// </summary>
    [GameSave] public string gains = "";

    /// <summary>How many victories the campaign had, of all its missions; 0 in older saves, too. A head has room for short names only.</summary>
    [GameSave] public int won;

    /// <summary>There is such a slot, and its head could be read.</summary>
    public bool exists;

    /// <summary>A load leads on in this mission, and takes back no victory in any.</summary>
    public bool IsOf(Mission mission) =>
        (missionIndex, campaign, victories) == (mission.missionIndex, mission.campaign, mission.victories)
        && (won == 0 || won == CampaignProgress.Instance.OrNone()?.Victories);

    /// <summary>
    /// The later one has come as far in the campaign, and in the battle, too, or has won its mission. A campaign that was only begun has
    /// come nowhere. A save that doesn't tell what its victories have brought stays.
    /// </summary>
    public bool IsHeldBy(SlotInfo later) => gains != "" && (battleId == "" && !gains.Contains(' ')
        || won <= later.won && (won == 0 || gains.Contains(':')) && gains.Split(' ').All(later.Has)
            && (battleId == "" || battleId == later.battleId && turnsPassed <= later.turnsPassed
                || victories == 0 && later.Has($"{missionIndex}")));

    /// <summary>No battle is open here, and the campaign stands as there.</summary>
    public bool IsBoardOf(SlotInfo other) => battleId == "" && gains != "" && (gains, won) == (other.gains, other.won);

    /// <summary>A mission counts when it has brought as much here, as far as both tell it.</summary>
    bool Has(string gain)
    {
        var wanted = gain.Split(':');
        return gains.Split(' ').Select(own => own.Split(':')).Any(own => own[0] == wanted[0]
            && (own.Length == 1 || wanted.Length == 1
                || int.TryParse(own[1], out var has) && int.TryParse(wanted[1], out var due) && has >= due));
    }

    /// <summary>The head of a save that is made now.</summary>
    public static SlotInfo Of(string saveName, bool isAutosave)
    {
        // A load never leads back into a battle that is over.
        var battle = GameStateManager.IsOver ? null : GameStateManager.Instance.OrNone();
        var campaign = CampaignProgress.Instance;
        var mission = GameStateManager.IsOver ? null : campaign.OrNone()?.LoadedMission;
        return new()
        {
            saveName = saveName,
            saveDate = $" [ {DateTime.Now:HH:mm  dd-MM-yy}]",
            gameTime = Singleton.GetSingletonOfType<PlayTimer>().OrNone()?.playTime.OrNone() is { } played
                ? $"{played.HoursPlayed,3}h {played.HourMinutesPlayed,2}m"
                : "",
            missionIndex = mission.OrNone()?.missionIndex ?? -1,
            isAutosave = isAutosave,
            campaign = mission.OrNone()?.campaign ?? "",
            victories = mission.OrNone()?.victories ?? 0,
            battleId = battle.OrNone()?.battleId ?? "",
            turnsPassed = TurnManager.Instance.OrNone()?.turnsPassed ?? 0,
            savedAt = $"{DateTime.UtcNow:O}",
            gains = string.Join(' ', [
                campaign.OrNone()?.FirstMission.OrNone()?.campaign,
                .. campaign.OrNone()?.missions.Living().Where(won => won.completed)
                    .Select(won => $"{won.missionIndex}:{won.ResultStats.totalMutagen}") ?? [],
                .. Singleton.GetSingletonOfType<MutagenManager>().OrNone()?.slots.Living().Index().Where(slot => slot.Item.active)
                    .Select(slot => $"m{slot.Index}") ?? []]),
            won = campaign.OrNone()?.Victories ?? 0,
        };
    }
}
