namespace Game.Abilities;

// Whether it can be used, and what that takes.
public sealed partial class Ability
{
    /// <summary>Names the price in biomass where that changes during a battle.</summary>
    public Func<int>? biomassCostResolver { get; set; }

    public int BiomassCost => biomassCostResolver?.Invoke() ?? biomassCost;

    /// <summary>The cooldown, by the name that texts use.</summary>
    public int Cooldown => cooldown;

    public bool IsCoolingDown => currentCooldown > 0;
    public bool HasReachedUseLimit => currentUseLimit <= 0 && !infinitUse;
    public bool HasEnoughAP => Means.Of(User!).Points >= apCost;
    public bool HasEnoughAA => Means.Of(User!).Strikes >= Math.Max(attackActionCost, attackActionRequirement);
    public bool HasEnoughBiomass => Means.Of(User!).Biomass >= BiomassCost;

    /// <summary>Its unit can afford it, and is in a state for it.</summary>
    public bool UsableChecks => WhyNotAtAll is null;

    /// <summary>It may be chosen: by the player, or by the computer for a human.</summary>
    public bool IsUsable => Refusal is null;

    /// <summary>Why it can't be chosen: a term.</summary>
    public string? Refusal => WhyNotAtAll ?? AbilityEffects.Find(static effect => !effect.IsUsable).OrNone()?.WhyNot
        ?? (Prefab.OrNone() is not { } template || User!.abilities!.disabledAbilityPrefabs.Contains(template)
            || DisableUnitActionPassiveEffect.IsActionDisabled(User, template.Object) ? "ui/battle/forbidden" : null);

    string? WhyNotAtAll =>
        !User.Alive() || !User.IsAlive && onlyIfAlive ? "ui/abilities/not_now"
        : IsCoolingDown || HasReachedUseLimit ? "ui/abilities/not_ready"
        : !HasEnoughAP ? "ui/abilities/no_points"
        : !HasEnoughAA ? "ui/abilities/no_attack"
        : !HasEnoughBiomass ? "ui/abilities/no_biomass"
        : !IsWithinThresholds ? "ui/abilities/not_now"
        : null;

    /// <summary>A use has left something that the player may take back, and have the costs again.</summary>
    public bool IsCancellable => abilityType == AbilityType.Activated
        && activatedAbilityConfig.cancelSettings is var settings && settings.cancelAbility.Alive()
        && settings.cancelCheckAbility.Alive()
        && User.OrNone()?.abilities.OrNone()?.HasAbility(settings.cancelCheckAbility) == true;

    static IntWrapper? Biomass => BiomassManager.Instance.OrNone()?.globalBiomass;

    public bool CanPay => HasEnoughAP && HasEnoughBiomass && Means.Of(User!).Strikes >= attackActionCost;

    bool IsWithinThresholds
    {
        get
        {
            foreach (var threshold in statThresholds)
                if (threshold?.IsMetBy(User!) == false)
                    return false;
            return true;
        }
    }

    /// <summary>It may be set off on these targets. What forbids choosing it doesn't hold a trigger or a script back.</summary>
    public bool IsUsableWithTargets(List<Target>? targets)
    {
        if (!UsableChecks)
            return false;
        foreach (var effect in AbilityEffects)
            if (!effect.IsUsableWithTargets(targets))
                return false;
        return true;
    }

    void Pay(Entity unit)
    {
        currentUseLimit = Math.Max(0, currentUseLimit - 1);
        unit.ap.data.Subtract(apCost);
        Biomass?.Subtract(BiomassCost);
        unit.attackActions.data.Subtract(attackActionCost);
        if (currentUseLimit == 0)
            currentCooldown = cooldown;
    }

    void Refund(Entity unit)
    {
        unit.ap.data.Add(apCost);
        unit.attackActions.data.Add(attackActionCost);
        Biomass?.Add(BiomassCost);
    }
}
