/// <summary>
/// Sets the damage of a unit's main attack anew before each attack. It stands behind the unit's own component.
/// </summary>
public sealed class DamageOverride : Component
{
    /// <summary>Starts from the damage of the unit that made this one.</summary>
    public bool useSpawnerDamage;

    /// <summary>What the damage is multiplied by.</summary>
    public float damageModifier = 1;

    int originalDamage;

    protected override void OnCreate()
    {
        if (Get<Entity>().OrNone() is not { } user)
            return;
        user.events.onPreAttack.Add(SetDamage);
        originalDamage = user.MainAttack.OrNone()?.damage ?? 0;
    }

    void SetDamage(Entity _atk, Entity _def)
    {
        if (_atk.MainAttack.OrNone() is not { } attack)
            return;
        var damage = useSpawnerDamage ? _atk.spawner.OrNone()?.MainAttack.OrNone()?.damage : null;
        attack.Damage = (int)((damage ?? originalDamage) * damageModifier);
    }
}
