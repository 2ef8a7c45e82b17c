using Game.Actions;

namespace Game;

/// <summary>Which set of movements a unit attacks with.</summary>
public enum AnimationAttackType { Default, Shotgun, Sword }

/// <summary>One attack that a unit can make.</summary>
public sealed class AttackConfig : Component
{
    /// <summary>The damage of one hit, before all that changes it.</summary>
    [GameSave] public int damage;

    /// <summary>Armour takes nothing off a hit.</summary>
    [GameSave] public bool pierceArmour;

    /// <summary>The defender makes no noise when he is hit; the attacker still does.</summary>
    [GameSave] public bool attackMakeNoSound;

    /// <summary>What the damage is multiplied by, in percent.</summary>
    [GameSave] public float damageMultiplier = 100;

    /// <summary>Damage that is added after the multiplier.</summary>
    [GameSave] public int damageBonus;

    /// <summary>The unit that this attack will strike in the group attack.</summary>
    [GameSave] public Entity? groupAttackTarget;

    /// <summary>The chance that a hit does double damage, in percent.</summary>
    [GameSave] public int Crit;

    /// <summary>The set of movements that goes with it. The figure takes this from the unit's first attack.</summary>
    public AnimationAttackType attackAnimations;

    /// <summary>The kind of damage, by which abilities and deaths tell hits apart.</summary>
    public DamageType damageType;

    /// <summary>How far it reaches, in tiles; 1 is all eight around. No unit strikes farther than it sees.</summary>
    public int range = 1;

    /// <summary>How far the attacker is heard.</summary>
    public HearingSystem.SoundRangeEnum soundRangeEnum = HearingSystem.SoundRangeEnum.Range2;

    /// <summary>The action points that it costs, paid before the blow.</summary>
    public int apCost = 1;

    /// <summary>The attack actions that it costs, paid as the blow lands.</summary>
    public int attackActionCost = 1;

    /// <summary>The attacker turns to its target first.</summary>
    public bool rotateToFaceDefender = true;

    /// <summary>The old damage and the new.</summary>
    public readonly EventList<int, int> onDamageChange = new();

    /// <summary>The attack answers another one; a trigger can be set to ignore such attacks.</summary>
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
