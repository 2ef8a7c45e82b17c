using Game.Abilities;

/// <summary>The abilities that a unit holds: instances, each made from a template.</summary>
public sealed class EntityAbilities : GameBehaviour
{
    public enum RemovalAmount { One, All }

    /// <summary>The templates with which it starts; the player's mutagen abilities join them.</summary>
    public List<Ability> startingAbilities = [];

    /// <summary>For Grunts: the player's unlocked upgrades join them.</summary>
    public List<Ability> gruntUpgrades = [];

    /// <summary>Given last of all when the battle starts.</summary>
    public List<Ability> boosterAbilityPrefabs = [];

    /// <summary>Templates whose instances are switched off.</summary>
    [GameSave] public List<Ability> disabledAbilityPrefabs = [];
    [GameSave] public Dictionary<Ability, List<Ability>> prefab2Instance = [];

    /// <summary>In the order in which it got them.</summary>
    [GameSave] public List<Ability> instances = [];

    Entity user = null!;

    /// <summary>Those that still exist.</summary>
    public List<Ability> Instances
    {
        get
        {
            instances.RemoveAll(instance => !instance.Alive());
            return instances;
        }
    }

    /// <summary>Some ability runs, or the player picks its target.</summary>
    public bool HasAbilityInUse => AbilityInUse.Alive();
    public Ability? AbilityInUse => Instances.Find(instance => instance.InUse);

    /// <summary>An ability waits for the group attack with its targets already chosen.</summary>
    public bool HasGAAbilityInUse => instances.Exists(instance => instance.Alive() && instance.targets.Count > 0);

    /// <summary>The unit calls this when it is created.</summary>
    public void Init(Entity _user) => user = _user;

    public void AddAbility(Ability? _prefabAbility) => CreateAbility(_prefabAbility);

    /// <summary>None when the unit may hold only one of them and has it.</summary>
    public Ability? CreateAbility(Ability? _prefabAbility) => throw new NotImplementedException();

    public void RemoveAbility(Ability _prefab) => throw new NotImplementedException();
    public void RemoveAbility(IEnumerable<Ability> _abilityPrefabs) => throw new NotImplementedException();
    public void RemoveAbilityPrefab(Ability _abilityPrefab, RemovalAmount _remove) =>
        throw new NotImplementedException();
    public void RemoveAbilityInstance(Ability _abilityInstance) => throw new NotImplementedException();
    public void RemoveAllAbilities() => throw new NotImplementedException();

    public void DisableAbility(Ability _prefab) => throw new NotImplementedException();
    public void EnableAbility(Ability _prefab) => disabledAbilityPrefabs.Remove(_prefab);
    public void DisableAllAbilities() => startingAbilities.ForEach(DisableAbility);
    public bool IsAbilityDisabled(Ability _abilityInstance) =>
        Instance2Prefab(_abilityInstance).OrNone() is { } prefab && disabledAbilityPrefabs.Contains(prefab);

    /// <summary>None for an ability that isn't this unit's.</summary>
    public Ability? Instance2Prefab(Ability _abilityInstance) =>
        prefab2Instance.FirstOrDefault(entry => entry.Value.Contains(_abilityInstance)).Key;

    public bool HasAbility(Ability _abilityPrefab) => GetAbility(_abilityPrefab).Count > 0;
    public List<Ability> GetAbility(Ability _abilityPrefab) => prefab2Instance.GetValueOrDefault(_abilityPrefab) ?? [];

    /// <summary>Instances are called like their template, and "(Clone)".</summary>
    public List<Ability> GetAbilityInstance(string _abilityPrefabName) => instances.FindAll(instance =>
        instance.Alive() && instance.Name.Contains(_abilityPrefabName, StringComparison.Ordinal));

    /// <summary>Uses an ability on the unit itself, if it can be used now.</summary>
    /// <param name="forceActive">Also when it is in use already.</param>
    public void UseAbility(Ability _ability, bool forceActive) => throw new NotImplementedException();

    /// <summary>By the name that players read.</summary>
    public void UseAbility(string name) => throw new NotImplementedException();
}
