/// <summary>
/// Sets the damage of a unit's main attack anew before each attack. It stands behind the unit's own component.
/// </summary>
public sealed class DamageOverride : Component
{
    /// <summary>Starts from the damage of the unit that made this one.</summary>
    public bool useSpawnerDamage;

    /// <summary>As a factor.</summary>
    public float damageModifier = 1;
}
