using Game.Abilities;
using QUON.Utils;

namespace Game.Mutagen;

/// <summary>Gives units the abilities that the player has bought. Without it no unit gets any ability.</summary>
public sealed class MutagenManager : Component
{
    /// <summary>The campaign's tree of upgrades.</summary>
    public List<MutagenUpgradeSlot> slots = [];

    /// <summary>From 0 on, the player has this much mutagen, whatever the campaign has earned.</summary>
    public int overwriteMutagen = 10000;

    static PlayerState Player => PlayerState.Instance;

    public int TotalMutagen => overwriteMutagen >= 0 ? overwriteMutagen
        : CampaignProgress.Instance.OrNone()?.missions.Living().Where(mission => mission.applyMissionScore && mission.completed)
            .Sum(mission => mission.applyMutagenOverride ? mission.MutagenTotalOverride : mission.ResultStats.totalMutagen) ?? 0;

    public int AvailableMutagen => TotalMutagen - slots.Living().Where(slot => slot.active).Sum(slot => slot.TotalCost);

    public void SaveSlotConfiguration() => slots.Living().ForEach(slot => slot.activeTemp = slot.active);
    public void RevertSlotConfiguration() => slots.Living().ForEach(slot => slot.active = slot.activeTemp);
    public void ResetData() => slots.Living().ForEach(slot => slot.ResetData());

    /// <summary>The slots of the tree that are for this type of unit.</summary>
    public List<MutagenUpgradeSlot> GetMutagenUpgrades(Entity entity) =>
        slots.Living().FindAll(slot => slot.upgrade.OrNone()?.unit.OrNone()?.identifier == entity.identifier);

    /// <summary>All abilities that the player has bought for this type of unit, as they count in this battle.</summary>
    public static List<Ability> BoughtFor(Entity type) =>
    [
        .. Player.LearnedBy(type.Name).ConvertAll(MutagenUpgradeDB.AbilityOf).Living(),
        .. Singleton.GetSingletonOfType<MutagenManager>().OrNone()?.GetTreeAbilities(type) ?? [],
    ];

    /// <summary>The abilities that the taken slots of the tree give this type of unit: in a mission, and nowhere else.</summary>
    public List<Ability> GetTreeAbilities(Entity entity) => CampaignProgress.Instance.OrNone()?.LoadedMission.Alive() != true ? []
        : [.. GetMutagenUpgrades(entity).Where(slot => slot.active).SelectMany(slot => slot.GetCurrentMutagenEffect()?.abilities ?? [])];

    /// <summary>The abilities that were bought for this type of unit: of each upgrade that of its present level.</summary>
    public Task<List<Ability>> GetAbilities(Entity entity) => Load(
        entity.HasLabel("Alien") && !entity.HasLabel("Pile")
            ? Player.LearnedBy(entity.Name).Select(level => level.abilities)
            : []);

    /// <summary>What the player has unlocked for a Grunt to turn into.</summary>
    public Task<List<Ability>> GetGruntUpgrades(Entity entity) => Load(
        entity.faction == Faction.Alien && entity.IsCalled("Grunt") && Player.IsInitialized
            ? Player.upgradesData.userUpgradeData.Where(upgrade => upgrade.unlocked).Select(upgrade => upgrade.abilityName)
            : []);

    /// <summary>The tables may name abilities that this version of the game doesn't have.</summary>
    static async Task<List<Ability>> Load(IEnumerable<string?> names)
    {
        var templates = new List<Ability?>();
        foreach (var address in names.Select(name => $"abilities/{name}").Where(Content.Has).ToList())
            templates.Add(await ResourceHelper.LoadCachedPrefab<Ability>(address));
        return templates.Living();
    }
}
