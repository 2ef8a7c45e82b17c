public enum DamageType { None, Melee, Bullet, Explosion, Fire, Acid, Laser, Poison }

/// <summary>One hit: how much, of which kind, from whom, and why.</summary>
public sealed class DamageInfo
{
    public DamageInfo() { }

    public DamageInfo(int _damage, DamageType _damageType, SceneObject? _attacker, SceneObject _defender,
        SceneObject? _cause, bool _ignoreArmour, bool _isRetaliation, Weapon? _damagingWeapon)
    {
        // The one place where being invincible counts.
        Damage = _defender.Get<Entity>().OrNone() is { invincible.Value: true } ? 0 : _damage;
        DamageType = _damageType;
        Attacker = _attacker;
        Defender = _defender;
        Cause = _cause;
        IsCinematicDamage = _attacker.Alive() && _attacker.Get<Cutscene>().Alive();
        IgnoreArmour = _ignoreArmour;
        IsRetaliation = _isRetaliation;
        attackingWeapon = _damagingWeapon;
    }

    /// <summary>The damage of the hit; once the unit has taken it, what the armour let through.</summary>
    [GameSave] public int Damage { get; set; }

    /// <summary>A unit's object or a cutscene's; none for what the level itself does.</summary>
    [GameSave] public SceneObject? Attacker { get; set; }
    [GameSave] public SceneObject? Defender { get; set; }
    [GameSave] public DamageType DamageType { get; set; }

    /// <summary>The template of the action or ability that dealt it.</summary>
    [GameSave] public SceneObject? Cause { get; set; }

    /// <summary>A cutscene dealt it: its unit dies in another way.</summary>
    [GameSave] public bool IsCinematicDamage { get; set; }
    [GameSave] public bool IgnoreArmour { get; set; }
    [GameSave] public bool IsRetaliation { get; set; }
    [GameSave] public Weapon? attackingWeapon { get; set; }
}
