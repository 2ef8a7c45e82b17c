using Game.Abilities;
using Game.Abilities.Effects;
using Game.Mutagen;
using Tarnwick.Saving;

/// <summary>The abilities that a unit holds: instances, each made from a template.</summary>
public sealed class EntityAbilities : GameBehaviour
{
    /// <summary>The templates with which it starts; the player's mutagen abilities join them.</summary>
    public List<Ability> startingAbilities = [];

    /// <summary>For Grunts: the player's unlocked upgrades join them.</summary>
    public List<Ability> gruntUpgrades = [];

    /// <summary>Given last of all when the battle starts.</summary>
    public List<Ability> boosterAbilityPrefabs = [];

    /// <summary>Templates whose instances are switched off.</summary>
    [GameSave] public List<Ability> disabledAbilityPrefabs = [];

    /// <summary>The unit's abilities by their template, the oldest first.</summary>
    [GameSave] public Dictionary<Ability, List<Ability>> prefab2Instance = [];

    /// <summary>The abilities, in the order in which the unit got them.</summary>
    [GameSave] public List<Ability> instances = [];

    Entity user = null!;

    /// <summary>The instances lie below it.</summary>
    public SceneObject AbilityParent => Object.FindChildOrCreate("AbilityInstances");

    /// <summary>The abilities that still exist.</summary>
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

    public Ability? AbilityInUse
    {
        get
        {
            foreach (var instance in instances)
                if (instance.OrNone() is { InUse: true })
                    return instance;
            return null;
        }
    }

    /// <summary>Some ability runs; picking a target doesn't count.</summary>
    public bool HasAbilityEffectInUse => Instances.Exists(instance => instance.IsEffectInUse);

    /// <summary>An ability waits for the group attack with its targets already chosen.</summary>
    public bool HasGAAbilityInUse => ChosenAhead.Alive();

    public Ability? ChosenAhead => instances.Find(static instance => instance.Alive() && instance.targets.Count > 0);

    /// <summary>One that waits for the group attack will put a unit there that leaves no room for others.</summary>
    public bool WillFill(Tile tile)
    {
        foreach (var instance in instances)
            if (instance.OrNone()?.TargetTile == tile && instance!.Get<SpawnEntityAbilityEffect>().OrNone() is { IsFillingTile: true })
                return true;
        return false;
    }

    /// <summary>The unit calls this when it is created.</summary>
    public void Init(Entity _user) => user = _user;

    public void AddAbility(Ability? _prefabAbility) => CreateAbility(_prefabAbility);

    /// <summary>Gives the unit an ability of that template. None when the unit may hold only one of them and has it.</summary>
    /// <param name="prepare">Changes the instance before it is bound, at which a passive acts.</param>
    public Ability? CreateAbility(Ability? _prefabAbility, Action<Ability>? prepare = null)
    {
        if (!_prefabAbility.Alive() || !_prefabAbility.Object.IsTemplate
            || !_prefabAbility.allowMultiple && HasAbility(_prefabAbility))
            return null;
        return CreateInstance(_prefabAbility, prepare);
    }

    Ability CreateInstance(Ability _prefabAbility, Action<Ability>? prepare)
    {
        var instance = InstantiateWrapper.Instantiate(_prefabAbility, Vector3.Zero, Quaternion.Identity);
        instance.Object.Reset(AbilityParent);
        if (!prefab2Instance.TryGetValue(_prefabAbility, out var siblings))
            prefab2Instance[_prefabAbility] = siblings = [];
        siblings.Add(instance);
        instances.Add(instance);
        prepare?.Invoke(instance);
        instance.Init(user);
        if (!InitialisationManager.initialising)
        {
            user.events.onAbilityGained.Raise(_prefabAbility, instance, user);
            GlobalEventsManager.Instance.onAbilityGained.Raise(_prefabAbility, instance, user);
        }
        return instance;
    }

    public void RemoveAbility(Ability _prefab) => RemoveAbilityPrefab(_prefab, RemovalAmount.All);

    public void RemoveAbility(IEnumerable<Ability> _abilityPrefabs)
    {
        foreach (var prefab in _abilityPrefabs)
            RemoveAbility(prefab);
    }

    /// <summary>Takes abilities of that template from the unit, the oldest first.</summary>
    public void RemoveAbilityPrefab(Ability _abilityPrefab, RemovalAmount _remove)
    {
        foreach (var instance in GetAbility(_abilityPrefab).Take(_remove == RemovalAmount.One ? 1 : int.MaxValue).ToList())
            RemoveAbilityInstance(instance);
    }

    public void RemoveAbilityInstance(Ability _abilityInstance)
    {
        if (Instance2Prefab(_abilityInstance).OrNone() is not { } prefab)
            return;
        var siblings = prefab2Instance[prefab];
        siblings.Remove(_abilityInstance);
        siblings.RemoveAll(sibling => !sibling.Alive());
        if (siblings.Count == 0)
            prefab2Instance.Remove(prefab);
        instances.Remove(_abilityInstance);
        if (!_abilityInstance.Alive())
            return;
        _abilityInstance.ClearAllEffectInstances();
        _abilityInstance.Object.Destroy();
    }

    /// <summary>Takes from the unit the abilities with which it started.</summary>
    public void RemoveAllAbilities() => RemoveAbility(startingAbilities);

    public void DisableAbility(Ability _prefab)
    {
        if (!disabledAbilityPrefabs.Contains(_prefab))
            disabledAbilityPrefabs.Add(_prefab);
    }

    public void EnableAbility(Ability _prefab) => disabledAbilityPrefabs.Remove(_prefab);
    public void DisableAllAbilities() => startingAbilities.ForEach(DisableAbility);
    public bool IsAbilityDisabled(Ability _abilityInstance) =>
        Instance2Prefab(_abilityInstance).OrNone() is { } prefab && disabledAbilityPrefabs.Contains(prefab);

    /// <summary>The template of an ability; none for an ability that isn't this unit's.</summary>
    public Ability? Instance2Prefab(Ability _abilityInstance)
    {
        foreach (var (prefab, siblings) in prefab2Instance)
            if (siblings.Contains(_abilityInstance))
                return prefab;
        return null;
    }

    public bool HasAbility(Ability? _abilityPrefab) => GetAbility(_abilityPrefab).Count > 0;

    /// <summary>None for an empty entry in a list of templates.</summary>
    public List<Ability> GetAbility(Ability? _abilityPrefab) =>
        _abilityPrefab.Alive() ? prefab2Instance.GetValueOrDefault(_abilityPrefab) ?? [] : [];

    /// <summary>The unit's abilities made from the template of that name. They are called like it, and "(Clone)".</summary>
    public List<Ability> GetAbilityInstance(string _abilityPrefabName) => instances.FindAll(instance =>
        instance.Alive() && instance.Name.Contains(_abilityPrefabName, StringComparison.Ordinal));
    public Ability? GetFirstAbilityInstance(string _abilityPrefabName) =>
        GetAbilityInstance(_abilityPrefabName).FirstOrDefault();
    public bool HasAbilityInstance(string _abilityPrefabName) => GetFirstAbilityInstance(_abilityPrefabName).Alive();

    /// <summary>Uses an ability on the unit itself, if it can be used now.</summary>
    /// <param name="forceActive">Also when it is in use already.</param>
    public void UseAbility(Ability _ability, bool forceActive) => Run(AbilityCoroutine(_ability, forceActive));

    /// <summary>Uses an ability by the name that players read.</summary>
    public void UseAbility(string name)
    {
        var prefab = Instances.Find(instance => instance.DisplayName == name).OrNone()?.Prefab;
        if (prefab.Alive())
            UseAbility(prefab, forceActive: false);
    }

    IEnumerator AbilityCoroutine(Ability template, bool forceActive)
    {
        var ability = GetAbility(template).FirstOrDefault();
        if (!ability.Alive() || !ability.IsUsable || ability.InUse && !forceActive)
            yield break;
        ability.OnActivate([new Target(user.Object, TargetType.User)]);
        while (Reactions.Instance.Alive() && Reactions.Instance.queue.Count > 0)
        {
            yield return Run(Reactions.Instance.HandleReactions());
            yield return Wait.RealSeconds(1);
        }
    }

    public override async Task OnPostLoadFirst()
    {
        // The hive shows units only.
        if (Scenes.Active.Name == "MainMenu_Original")
            return;
        var mutagen = Singleton.GetSingletonOfType<MutagenManager>();
        if (mutagen.Alive())
        {
            startingAbilities.AddRange(await mutagen.GetAbilities(user));
            startingAbilities.AddRange(mutagen.GetTreeAbilities(user));
            if (user.IsCalled("Grunt"))
                gruntUpgrades.AddRange(await mutagen.GetGruntUpgrades(user));
            // The unit may have gone meanwhile.
            if (!this.Alive())
                return;
            startingAbilities.ForEach(AddAbility);
            gruntUpgrades.ForEach(AddAbility);
        }
        else
        {
            Log.Error($"NO MUTAGEN MANAGER - NO MUTAGENS ADDED TO: {Name}");
        }
        boosterAbilityPrefabs.ForEach(AddAbility);
        Log.Info($"{Name} Post Load First {instances.Count}");
        await base.OnPostLoadFirst();
    }

    public override async Task OnPostLoad()
    {
        // A save brings instances without their unit.
        foreach (var instance in Instances.ToList())
            instance.Init(user);
        await base.OnPostLoad();
    }
}
