namespace Game.Actions;

// Who can attack whom, from where, and how hard: the same for the attack itself, its preview and the computer's choice.
public sealed partial class Attack
{
    /// <summary>What is known of a hit before it lands.</summary>
    public readonly record struct DamageResult(int damage, bool backAttack, bool defenderUnaware, bool armourPiercing);

    /// <summary>Why the unit can't attack, as far as the distance doesn't matter: a term.</summary>
    public static string? WhyNot(Entity? attacker, AttackConfig? config, Entity? defender) =>
        !attacker.Alive() || !defender.Alive() || !attacker.IsAlive || !defender.IsAlive ? "ui/battle/nobody_to_strike"
        : !config.Alive() || !defender.canBeAttacked
            || DisableUnitActionPassiveEffect.IsActionDisabled(attacker, DefaultActions.Instance.attack)
            ? "ui/battle/strike_forbidden"
        : attacker.attackActions.data.Value < config.attackActionCost ? "ui/battle/no_attack_left"
        : attacker.ap.data.Value < config.apCost ? "ui/battle/no_points_left"
        : null;

    /// <summary>Finds the way into range for a blow, or answers why the unit can't give it, and who is in the way.</summary>
    public static (string? Refusal, Entity? Barrier) FindWay(Entity attacker, Entity? defender, List<PathNode> into)
    {
        if (WhyNot(attacker, attacker.MainAttack, defender) is { } refusal)
            return (refusal, null);
        if (attacker.movement.WhoShutsIn is { Refusal: not null } shutIn)
            return shutIn;
        var nearest = PathToAttack(attacker, defender, attacker.MainAttack!) ?? [];
        into.AddRange(attacker.isGroupAttacking && nearest.Count > 1 ? LeaveRoom(attacker, defender!, nearest) : nearest);
        return into.Count > 0 ? default
            : WayPast(null) is { Count: > 0 } way ? attacker.movement.WhoBars(way)
            : (WayPast(int.MaxValue) is { Count: > 0 } ? "ui/battle/strike_too_far" : "ui/battle/strike_no_way", null);

        List<PathNode>? WayPast(int? points) => PathToAttack(attacker, defender, attacker.MainAttack!, points, pastOwn: true);
    }

    /// <summary>The unit can attack, as far as the distance doesn't matter.</summary>
    public static bool BasicCanAttack(Entity? attacker, AttackConfig? config, Entity? defender) =>
        WhyNot(attacker, config, defender) is null && !attacker!.movement.IsHidingSpotExitObstructed;

    /// <summary>The defender is a friend, and the attacker may not strike friends.</summary>
    public static bool Spares(Entity attacker, Entity? defender) =>
        attacker.unit.OrNone() is { allowFriendlyFire: false } && !attacker.IsMyEnemy(defender, true);

    public static bool CanPay(Entity attacker, AttackConfig config) =>
        attacker.attackActions.data.Value >= config.attackActionCost && attacker.ap.data.Value >= config.apCost;

    /// <summary>The unit can attack from where it stands.</summary>
    public static bool CanAttack(Entity? attacker, AttackConfig? config, Entity? defender, Vector3 defenderPosition) =>
        BasicCanAttack(attacker, config, defender)
        && InRange(attacker!.Transform.Position, defenderPosition, config, attacker)
        && CanSee(attacker, defender, defenderPosition);

    /// <summary>The last test before the blow. An alien also strikes through the door in which it stands.</summary>
    public static bool CanConfirmAttack(Entity attacker, AttackConfig? config, Entity? defender,
        Vector3 defenderPosition) =>
        !attacker.hidingSpot.Alive() && BasicCanAttack(attacker, config, defender)
        && InRange(attacker.Transform.Position, defenderPosition, config, attacker)
        && (CanSee(attacker, defender, defenderPosition)
            || CanStrikeThroughDoor(attacker, attacker.CurrentTile, defender));

    /// <summary>The unit could attack from another place. Without a defender it asks for the place alone.</summary>
    public static bool CanAttackFromPosition(Entity? attacker, Vector3 attackPosition, AttackConfig? config,
        Entity? defender, Vector3 defenderPosition) =>
        attacker.Alive() && config.Alive() && CanPay(attacker, config)
        && InRange(attackPosition, defenderPosition, config, attacker)
        && (attacker.vision.OrNone() is not { } eyes
            || eyes.IsUnobstructed(attackPosition, defender, defenderPosition, eyes.range.Value)
            || CanStrikeThroughDoor(attacker, Grid.Instance.GetGridObject<Tile>(attackPosition), defender));

    static bool CanStrikeThroughDoor(Entity attacker, Tile? from, Entity? defender) => attacker.faction == Faction.Alien
        && from.OrNone()?.linkedDoor.OrNone() is { isLocked: false } door && defender.OrNone()?.CurrentTile.OrNone()?.linkedDoor == door;

    public static bool CanSee(Entity? attacker, Entity? defender, Vector3 defenderPosition) =>
        attacker.Alive() && defender.Alive() && attacker.vision.OrNone() is { } eyes && eyes.EnemiesInVision.Contains(defender)
        && eyes.IsUnobstructed(attacker.Transform.Position, defender, defenderPosition, eyes.range.Value);

    public static bool InRange(Entity attacker, Entity defender, AttackConfig? config) =>
        attacker.centerGridObject.OrNone() is { } from && defender.centerGridObject.OrNone() is { } to
        && InRange(from.position, to.position, config, attacker);

    public static bool InRange(Vector3 attackerPosition, Vector3 defenderPosition, AttackConfig? config,
        Entity attacker) => InRange(Grid.Instance.WorldToGridSpace(attackerPosition),
            Grid.Instance.WorldToGridSpace(defenderPosition), config, attacker);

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
    /// <param name="points">Those that it has, unless others are given.</param>
    /// <param name="pastOwn">As if nobody of its own side stood in the way.</param>
    public static List<PathNode>? PathToAttack(Entity? attacker, Entity? defender, AttackConfig config, int? points = null,
        bool pastOwn = false)
    {
        if (!attacker.Alive() || !defender.Alive())
            return null;
        var (aim, tile) = (defender.Transform.Position, defender.CurrentTile);
        if (defender.Get<AttackTargetTransforms>().OrNone() is { } spots)
        {
            aim = spots.ClosestTransform(attacker.Transform).Position;
            tile = Grid.Instance.GetGridObject<Tile>(aim);
        }
        // The walk must leave what the blow costs.
        return attacker.movement.GetPathInToAttackRange(tile, config, defender, aim,
            (points ?? attacker.ap.data.Value) - config.apCost, pastOwn);
    }

    public static DamageResult PrepareDamageResult(AttackConfig config, Entity attacker, Entity defender,
        Vector3 attackerPosition) =>
        new(config.damage, IsBackAttackDirection(attackerPosition, defender), DefenderUnaware(defender),
            config.pierceArmour);

    public static bool DefenderUnaware(Entity? defender) =>
        defender.OrNone()?.unit.OrNone() is not { alertState: Unit.AlertState.Alert };

    /// <summary>The blow comes from within 50 degrees of behind.</summary>
    public static bool IsBackAttackDirection(Vector3 attackerPosition, Entity? defender) => defender.Alive()
        && Maths.Angle(Maths.Normalise(defender.Transform.Position - attackerPosition), defender.Transform.Forward) < 50;

    /// <summary>What the attacker's multiplier and bonus make of a damage.</summary>
    public static int ModifiedDamage(Entity attacker, int damage, DamageResult result) =>
        attacker.MainAttack.OrNone()?.ModifiedDamage(damage) ?? damage;

    public static DamageInfo CalculateDamageInfo(Entity attacker, AttackConfig config, Entity defender,
        Vector3 attackerPosition, Func<Entity, int, DamageResult, int> damageModifier, Weapon? weapon)
    {
        var result = PrepareDamageResult(config, attacker, defender, attackerPosition);
        var damage = damageModifier(attacker, result.damage, result);
        Log.Info($"Attacker type is {attacker.identifier} Defender type is {defender.identifier} and Damage is {damage}");
        return new(damage, config.damageType, attacker.Object, defender.Object, CauseOf(attacker, defender),
            result.armourPiercing, config.isRetaliating, weapon);
    }

    static SceneObject? CauseOf(Entity attacker, Entity defender) =>
        attacker.abilities.OrNone()?.AbilityInUse.OrNone() is { } ability ? ability.Prefab.OrNone()?.Object
        : attacker.MainAttack.OrNone()?.groupAttackTarget == defender ? DefaultActions.Instance.groupAttackProxy
        : DefaultActions.Instance.attack;
}
