namespace Game.Actions;

// Who can attack whom, from where, and how hard: the same for the attack itself, its preview and the computer's choice.
public sealed partial class Attack
{
    /// <summary>What is known of a hit before it lands.</summary>
    public readonly record struct DamageResult(int damage, bool backAttack, bool defenderUnaware, bool armourPiercing);

    /// <summary>Everything but the distance.</summary>
    public static bool BasicCanAttack(Entity? _attacker, AttackConfig? _config, Entity? _defender) =>
        throw new NotImplementedException();

    /// <summary>From where it stands.</summary>
    public static bool CanAttack(Entity? _attacker, AttackConfig? _config, Entity? _defender, Vector3 _defenderPosition) =>
        throw new NotImplementedException();

    /// <summary>From another place. Without a defender it asks for the place alone.</summary>
    public static bool CanAttackFromPosition(Entity? _attacker, Vector3 _attackPosition, AttackConfig? _config,
        Entity? _defender, Vector3 _defenderPosition) => throw new NotImplementedException();

    public static bool InRange(Entity _attacker, Entity _defender, AttackConfig? _config) =>
        throw new NotImplementedException();
    public static bool InRange(Vector3 _attackerPosition, Vector3 _defenderPosition, AttackConfig? _config,
        Entity _attacker) => throw new NotImplementedException();

    /// <summary>The way into range; one node when the unit is there, none when there is no way.</summary>
    public static List<PathNode>? PathToAttack(Entity? _attacker, Entity? _defender, AttackConfig _config) =>
        throw new NotImplementedException();

    public static DamageResult PrepareDamageResult(AttackConfig _config, Entity _attacker, Entity _defender,
        Vector3 _attackerPosition) => throw new NotImplementedException();

    /// <summary>What the attacker's multiplier and bonus make of a damage.</summary>
    public static int ModifiedDamage(Entity _attacker, int _damage, DamageResult _result) =>
        throw new NotImplementedException();

    public static DamageInfo CalculateDamageInfo(Entity _attacker, AttackConfig _config, Entity _defender,
        Vector3 _attackerPosition, Func<Entity, int, DamageResult, int> _damageModifier, Weapon? _weapon) =>
        throw new NotImplementedException();
}
