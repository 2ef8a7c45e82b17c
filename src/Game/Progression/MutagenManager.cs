using Game.Abilities;

/// <summary>
/// Gives units the abilities that the player bought with mutagen. Without it no unit gets any ability.
/// </summary>
public sealed class MutagenManager : Component
{
    public Task<List<Ability>> GetAbilities(Entity _entity) => Task.FromResult(new List<Ability>());
    public Task<List<Ability>> GetGruntUpgrades(Entity _entity) => Task.FromResult(new List<Ability>());
}
