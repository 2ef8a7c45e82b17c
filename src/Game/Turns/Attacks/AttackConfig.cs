using Game.Actions;

namespace Game;

/// <summary>Which set of movements a unit attacks with.</summary>
public enum AnimationAttackType { Default, Shotgun, Sword }

/// <summary>One attack that a unit can make.</summary>
public sealed class AttackConfig : Component
{
    /// <summary>Of one hit, before all that changes it.</summary>
    [GameSave] public int damage;

    /// <summary>Armour doesn't count.</summary>
    [GameSave] public bool pierceArmour;

    /// <summary>Who is hit makes no noise; the attacker does.</summary>
    [GameSave] public bool attackMakeNoSound;

    /// <summary>In percent of the damage.</summary>
    [GameSave] public float damageMultiplier = 100;

    /// <summary>Added after that.</summary>
    [GameSave] public int damageBonus;

    /// <summary>Whom it will strike in the group attack.</summary>
    [GameSave] public Entity? groupAttackTarget;

    /// <summary>In percent, that a hit does double damage.</summary>
    [GameSave] public int Crit;

    /// <summary>The figure takes this from the unit's first attack.</summary>
    public AnimationAttackType attackAnimations;

    /// <summary>Abilities and deaths tell hits apart by it.</summary>
    public DamageType damageType;

    /// <summary>In tiles; 1 reaches all eight around. No unit strikes farther than it sees.</summary>
    public int range = 1;

    /// <summary>How far the attacker is heard.</summary>
    public HearingSystem.SoundRangeEnum soundRangeEnum = HearingSystem.SoundRangeEnum.Range2;

    /// <summary>Action points, paid before the blow.</summary>
    public int apCost = 1;

    /// <summary>Attack actions, paid as it lands.</summary>
    public int attackActionCost = 1;

    /// <summary>The attacker turns to its target first.</summary>
    public bool rotateToFaceDefender = true;

    /// <summary>The old damage and the new.</summary>
    public readonly EventList<int, int> onDamageChange = new();

    /// <summary>It strikes back; triggers may leave that out.</summary>
    public bool isRetaliating { get; set; }

    public int Damage
    {
        get => damage;
        set
        {
            var old = damage;
            damage = value;
            onDamageChange.Raise(old, value);
        }
    }

    /// <summary>What the multiplier and the bonus make of a damage, with more of both.</summary>
    public int ModifiedDamage(int damage, float morePercent = 0, int moreBonus = 0) =>
        Math.Max(0, damageBonus + moreBonus + (int)((damageMultiplier + morePercent) / 100 * damage));

    /// <summary>What a unit could attack with it from a node, as far as it can pay.</summary>
    public List<PathNode> GetAttackArea(Entity entity, PathNode origin)
    {
        var area = new List<PathNode>();
        for (var x = -1; x <= range; x++)
            for (var y = -1; y <= range; y++)
                if (origin.GetSurround(x, y).OrNone() is { } node
                    && Attack.CanAttackFromPosition(entity, origin.Position, this, null, node.Position))
                    area.Add(node);
        return area;
    }
}
