namespace Game.Abilities;

/// <summary>
/// Something that a unit can do besides walking and striking: what it costs, and its effects in their order.
/// </summary>
public sealed class Ability : GameBehaviour
{
    /// <summary>Its name, as a term.</summary>
    public string displayName = "";
    public AbilityType abilityType = AbilityType.Activated;

    /// <summary>A unit may hold several of it.</summary>
    public bool allowMultiple;

    /// <summary>Turns that are left until it can be used again.</summary>
    [GameSave] public int currentCooldown;

    /// <summary>Uses that are left in this turn.</summary>
    [GameSave] public int currentUseLimit;
    [GameSave] public bool hasBeenActivated;

    public Entity? user { get; private set; }

    /// <summary>Chosen ahead, for the group attack.</summary>
    public List<Target> targets { get; } = [];

    /// <summary>The player is choosing its target.</summary>
    public bool isPicking { get; private set; }

    public List<AbilityEffect> AbilityEffects => GetAll<AbilityEffect>();
    public bool InUse => isPicking || AbilityEffects.Exists(effect => effect.InUse);
    public string DisplayName => LocaliseUtil.GetTerm(displayName);

    /// <summary>The template from which its unit has it.</summary>
    public Ability? Prefab => user.OrNone()?.abilities.OrNone()?.Instance2Prefab(this);

    /// <summary>Its costs, its cooldown and its conditions allow it now.</summary>
    public bool IsUsable => throw new NotImplementedException();

    /// <summary>Ties it to its unit. One that always holds begins at once.</summary>
    public void Init(Entity _user) => user = _user;
    public void OnActivate(List<Target> _targets) => throw new NotImplementedException();

    /// <summary>Ends a use and gives back what it cost.</summary>
    public void Cancel() => throw new NotImplementedException();

    /// <summary>The use is over, however it went.</summary>
    public void HandleFinish() => throw new NotImplementedException();
    public void ClearAllEffectInstances() => AbilityEffects.ForEach(effect => effect.ClearEffectInstances());
}
