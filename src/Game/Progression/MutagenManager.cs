using Game.Abilities;
using QUON.Utils;

/// <summary>Gives units the abilities that the player has bought. Without it no unit gets any ability.</summary>
public sealed class MutagenManager : Component
{
    static PlayerState Player => PlayerState.Instance;

    /// <summary>Of each upgrade that was bought for this type of unit, the ability of its present level.</summary>
    public Task<List<Ability>> GetAbilities(Entity _entity)
    {
        var offered = _entity.HasLabel("Alien") && !_entity.HasLabel("Pile")
            ? Player.MetaData?.GetMutagenUpgradesByEntity(_entity)
            : null;
        return Load(offered is null ? [] : Player.UserMutagenUpgrades
            .Select(bought => offered.GetValueOrDefault(bought.id)?.effects.GetSafe(bought.currentLevel)?.abilities));
    }

    /// <summary>What the player has unlocked for a Grunt to turn into.</summary>
    public Task<List<Ability>> GetGruntUpgrades(Entity _entity) => Load(
        _entity.faction == Faction.Alien && _entity.IsCalled("Grunt") && Player.IsInitialized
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
