namespace Game.Actions;

// Who can attack whom, from where, and how hard: the same for the attack itself, its preview and the computer's choice.
public sealed partial class Attack
{
    /// <summary>What is known of a hit before it lands.</summary>
    public readonly record struct DamageResult(int damage, bool backAttack, bool defenderUnaware, bool armourPiercing);

    /// <summary>Why the unit can't attack, as far as the distance doesn't matter: a term.</summary>
    public static string? WhyNot(Entity? _attacker, AttackConfig? _config, Entity? _defender) =>
        !_attacker.Alive() || !_defender.Alive() || !_attacker.IsAlive || !_defender.IsAlive ? "ui/battle/nobody_to_strike"
        : !_config.Alive() || !_defender.canBeAttacked
            || DisableUnitActionPassiveEffect.IsActionDisabled(_attacker, DefaultActions.Instance.attack)
            ? "ui/battle/strike_forbidden"
        : _attacker.attackActions.data.Value < _config.attackActionCost ? "ui/battle/no_attack_left"
        : _attacker.ap.data.Value < _config.apCost ? "ui/battle/no_points_left"
        : null;

    /// <summary>Finds the way into range for a blow, or answers why the unit can't give it, and who is in the way.</summary>
    public static (string? Refusal, Entity? Barrier) FindWay(Entity attacker, Entity? defender, List<PathNode> into)
    {
        if (WhyNot(attacker, attacker.MainAttack, defender) is { } refusal)
            return (refusal, null);
        if (attacker.movement.WhoShutsIn is { Refusal: not null } shutIn)
            return shutIn;
        into.AddRange(PathToAttack(attacker, defender, attacker.MainAttack!) ?? []);
        return into.Count > 0 ? default
            : WayPast(null) is { Count: > 0 } way ? attacker.movement.WhoBars(way)
            : (WayPast(int.MaxValue) is { Count: > 0 } ? "ui/battle/strike_too_far" : "ui/battle/strike_no_way", null);

        List<PathNode>? WayPast(int? points) => PathToAttack(attacker, defender, attacker.MainAttack!, points, _pastOwn: true);
    }

    /// <summary>The unit can attack, as far as the distance doesn't matter.</summary>
    public static bool BasicCanAttack(Entity? _attacker, AttackConfig? _config, Entity? _defender) =>
        WhyNot(_attacker, _config, _defender) is null && !_attacker!.movement.IsHidingSpotExitObstructed;

    /// <summary>The defender is a friend, and the attacker may not strike friends.</summary>
    public static bool Spares(Entity _attacker, Entity? _defender) =>
        _attacker.unit.OrNone() is { allowFriendlyFire: false } && !_attacker.IsMyEnemy(_defender, true);

    public static bool CanPay(Entity _attacker, AttackConfig _config) =>
        _attacker.attackActions.data.Value >= _config.attackActionCost && _attacker.ap.data.Value >= _config.apCost;

    /// <summary>The unit can attack from where it stands.</summary>
    public static bool CanAttack(Entity? _attacker, AttackConfig? _config, Entity? _defender, Vector3 _defenderPosition) =>
        BasicCanAttack(_attacker, _config, _defender)
        && InRange(_attacker!.Transform.Position, _defenderPosition, _config, _attacker)
        && CanSee(_attacker, _defender, _defenderPosition);

    /// <summary>The last test before the blow. An alien also strikes through the door in which it stands.</summary>
    public static bool CanConfirmAttack(Entity _attacker, AttackConfig? _config, Entity? _defender,
        Vector3 _defenderPosition) =>
        !_attacker.hidingSpot.Alive() && BasicCanAttack(_attacker, _config, _defender)
        && InRange(_attacker.Transform.Position, _defenderPosition, _config, _attacker)
        && (CanSee(_attacker, _defender, _defenderPosition)
            || CanStrikeThroughDoor(_attacker, _attacker.CurrentTile, _defender));

    /// <summary>The unit could attack from another place. Without a defender it asks for the place alone.</summary>
    public static bool CanAttackFromPosition(Entity? _attacker, Vector3 _attackPosition, AttackConfig? _config,
        Entity? _defender, Vector3 _defenderPosition) =>
        _attacker.Alive() && _config.Alive() && CanPay(_attacker, _config)
        && InRange(_attackPosition, _defenderPosition, _config, _attacker)
        && (_attacker.vision.OrNone() is not { } eyes
            || eyes.IsUnobstructed(_attackPosition, _defender, _defenderPosition, eyes.range.Value)
            || CanStrikeThroughDoor(_attacker, Grid.Instance.GetGridObject<Tile>(_attackPosition), _defender));

    static bool CanStrikeThroughDoor(Entity attacker, Tile? from, Entity? defender) => attacker.faction == Faction.Alien
        && from.OrNone()?.linkedDoor.OrNone() is { } door && defender.OrNone()?.CurrentTile.OrNone()?.linkedDoor == door;

    public static bool CanSee(Entity? _attacker, Entity? _defender, Vector3 _defenderPosition) =>
        _attacker.Alive() && _defender.Alive() && _attacker.vision.OrNone() is { } eyes && eyes.EnemiesInVision.Contains(_defender)
        && eyes.IsUnobstructed(_attacker.Transform.Position, _defender, _defenderPosition, eyes.range.Value);

    public static bool InRange(Entity _attacker, Entity _defender, AttackConfig? _config) =>
        _attacker.centerGridObject.OrNone() is { } from && _defender.centerGridObject.OrNone() is { } to
        && InRange(from.position, to.position, _config, _attacker);

    public static bool InRange(Vector3 _attackerPosition, Vector3 _defenderPosition, AttackConfig? _config,
        Entity _attacker) => InRange(Grid.Instance.WorldToGridSpace(_attackerPosition),
            Grid.Instance.WorldToGridSpace(_defenderPosition), _config, _attacker);

    static bool InRange(IntVector2 from, IntVector2 to, AttackConfig? config, Entity attacker)
    {
        if (!config.Alive())
            return false;
        var range = MathF.Min(config.range, attacker.vision.OrNone()?.range.Value ?? config.range);
        return Maths.Nearly(range, 1)
            ? Math.Abs(from.x - to.x) <= 1 && Math.Abs(from.y - to.y) <= 1
            : IntVector2.Distance(from, to) <= range + 0.01f;
    }

    /// <summary>The way into range; one node when the unit is there, none when there is no way.</summary>
    /// <param name="_points">Those that it has, unless others are given.</param>
    /// <param name="_pastOwn">As if nobody of its own side stood in the way.</param>
    public static List<PathNode>? PathToAttack(Entity? _attacker, Entity? _defender, AttackConfig _config, int? _points = null,
        bool _pastOwn = false)
    {
        if (!_attacker.Alive() || !_defender.Alive())
            return null;
        var (aim, tile) = (_defender.Transform.Position, _defender.CurrentTile);
        if (_defender.Get<AttackTargetTransforms>().OrNone() is { } points)
        {
            aim = points.ClosestTransform(_attacker.Transform).Position;
            tile = Grid.Instance.GetGridObject<Tile>(aim);
        }
        // The walk must leave what the blow costs.
        return _attacker.movement.GetPathInToAttackRange(tile, _config, _defender, aim,
            (_points ?? _attacker.ap.data.Value) - _config.apCost, _pastOwn);
    }

    public static DamageResult PrepareDamageResult(AttackConfig _config, Entity _attacker, Entity _defender,
        Vector3 _attackerPosition) =>
        new(_config.damage, IsBackAttackDirection(_attackerPosition, _defender), DefenderUnaware(_defender),
            _config.pierceArmour);

    public static bool DefenderUnaware(Entity? _defender) =>
        _defender.OrNone()?.unit.OrNone() is not { alertState: Unit.AlertState.Alert };

    /// <summary>The blow comes from within 50 degrees of behind.</summary>
    public static bool IsBackAttackDirection(Vector3 _attackerPosition, Entity? _defender) => _defender.Alive()
        && Maths.Angle(Maths.Normalise(_defender.Transform.Position - _attackerPosition), _defender.Transform.Forward) < 50;

    /// <summary>What the attacker's multiplier and bonus make of a damage.</summary>
    public static int ModifiedDamage(Entity _attacker, int _damage, DamageResult _result) =>
        _attacker.MainAttack.OrNone()?.ModifiedDamage(_damage) ?? _damage;

    public static DamageInfo CalculateDamageInfo(Entity _attacker, AttackConfig _config, Entity _defender,
        Vector3 _attackerPosition, Func<Entity, int, DamageResult, int> _damageModifier, Weapon? _weapon)
    {
        var result = PrepareDamageResult(_config, _attacker, _defender, _attackerPosition);
        var damage = _damageModifier(_attacker, result.damage, result);
        Log.Info($"Attacker type is {_attacker.identifier} Defender type is {_defender.identifier} and Damage is {damage}");
        return new(damage, _config.damageType, _attacker.Object, _defender.Object, CauseOf(_attacker, _defender),
            result.armourPiercing, _config.isRetaliating, _weapon);
    }

    static SceneObject? CauseOf(Entity attacker, Entity defender) =>
        attacker.abilities.OrNone()?.AbilityInUse.OrNone() is { } ability ? ability.Prefab.OrNone()?.Object
        : attacker.MainAttack.OrNone()?.groupAttackTarget == defender ? DefaultActions.Instance.groupAttackProxy
        : DefaultActions.Instance.attack;
}
