using Game.Actions;

/// <summary>Picks one target out of many: the nearest, of those the weakest, of those the toughest, and else by chance.</summary>
public sealed class AimingSystem : Component
{
    /// <summary>Distances closer than this count as one, so that health decides on a ring of tiles.</summary>
    const float tolerance = 0.015f;

    static AimingSystem? instance;

    public static AimingSystem Instance => TheOne.WhenAsked(ref instance, nameof(AimingSystem));

    protected override void OnCreate() => instance = this;

    /// <summary>The best target among the enemies that the attacker sees.</summary>
    public Entity? ChooseBestTarget(Entity? attacker, bool inAttackRangeOnly)
    {
        if (!attacker.Alive())
            return null;
        var seen = inAttackRangeOnly
            ? attacker.unit.OrNone()?.AttackableEnemiesInVision.FindAll(enemy => IsOpenTo(attacker, enemy))
            : attacker.vision.OrNone()?.EnemiesInVision;
        return ChooseBestTarget(attacker, FilterTargets(attacker, seen ?? []));
    }

    /// <summary>Cover may protect an enemy within range, and the way round it be too long for this turn.</summary>
    static bool IsOpenTo(Entity attacker, Entity enemy) => !Attack.CanPay(attacker, attacker.MainAttack!)
        || Attack.PathToAttack(attacker, enemy, attacker.MainAttack!) is { Count: > 0 };

    /// <summary>The best target of a list, which this sorts, the best first.</summary>
    public Entity? ChooseBestTarget(Entity attacker, List<Entity> tempTargetList)
    {
        var from = attacker.Transform.Position;
        tempTargetList.Shuffle();
        // List.Sort may throw at an order that isn't transitive, and with the tolerance this one isn't.
        for (var i = 1; i < tempTargetList.Count; i++)
            for (var j = i; j > 0 && IsBetter(tempTargetList[j], tempTargetList[j - 1], from); j--)
                tempTargetList.Swap(j, j - 1);
        return tempTargetList.FirstOrDefault();
    }

    public List<Entity> FilterTargets(Entity attacker, List<Entity> currentTargets) => currentTargets.FindAll(target =>
        target.Alive() && target != attacker && target.IsAlive && target.IsVisible && target.unit.Alive()
        && attacker.vision.OrNone()?.CanSeeEntity(target) == true && attacker.IsMyEnemy(target, _assimilateAlertTest: true));

    static bool IsBetter(Entity one, Entity other, Vector3 from)
    {
        var further = Vector3.Distance(from, one.Transform.Position) - Vector3.Distance(from, other.Transform.Position);
        return MathF.Abs(further) > tolerance ? further < 0
            : one.health.data.Value != other.health.data.Value ? one.health.data.Value < other.health.data.Value
            : one.health.max.Value > other.health.max.Value;
    }
}
