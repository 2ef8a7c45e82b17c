namespace Game.Abilities.Triggers;

/// <summary>Sets off before a hit lands, so that it can still change the hit.</summary>
public sealed class OnPreHitTrigger : AbilityTrigger
{
    public TriggerTargetTypes attackerTypes;
    public bool onlyIfDamaged;

    /// <summary>The defender isn't alert.</summary>
    public bool onlyIfUnaware;

    /// <summary>The attack comes from behind.</summary>
    public bool onlyIfBackAttack;
}
