namespace Game.Abilities.Effects;

// Saves keep these numbers.
public enum EntAttribute { ArmourPiercing = 0, Faction = 50, HidingSpots = 70 }

/// <summary>Changes something about the units in its area that isn't a number.</summary>
public sealed class AttributeModEffect : AbilityEffect
{
    /// <summary>What was before comes back when it ends; off makes it last for good.</summary>
    public bool revertable = true;

    /// <summary>
    /// What is changed: whether attacks ignore armour, the side, or the hiding spots. The field for it holds the new value.
    /// </summary>
    public EntAttribute attribute;

    /// <summary>Whether the main attack ignores armour from now on.</summary>
    public bool armourPiercing;

    /// <summary>The side for which the unit fights from now on; it still acts in its old side's turn.</summary>
    public Faction faction = Faction.Alien;

    /// <summary>Where the unit can hide from now on.</summary>
    public HidingSpotType hidingSpots;

    public override string PlainEnglish =>
        $"{DefaultDelayText}, the ability modifies the {attribute.ToString().ToUpperInvariant()} of {AreaText}."
        + StatModEffect.ChangeText(this, revertable);

    public override IEnumerator OnActivate(Target target)
    {
        var units = UnitsAround(target).ToList();
        foreach (var unit in units)
            AddEffectInstance(new AttributeModInstance(), new Target(unit.Object, TargetType.Defender));
        if (attribute != EntAttribute.Faction)
            yield break;
        foreach (var unit in units.Living())
            foreach (var human in LifeformManager.Instance.HumanEntities.Living())
                human.vision.OrNone()?.UpdateVisionForFactionChange(unit);
    }
}

public sealed class AttributeModInstance : UndoneInstance<AttributeModEffect>
{
    [GameSave] EntAttribute attribute;
    [GameSave] bool armourPiercing;
    [GameSave] Faction faction;
    [GameSave] HidingSpotType hidingSpots;
    [GameSave] AttributeModEffect? ame;
    [GameSave] Entity? target;
    [GameSave] MultiData oldValues = new();

    public override void Init(AbilityEffect source, Target target)
    {
        base.Init(source, target);
        ame = abilityEffect!;
        (attribute, armourPiercing, faction, hidingSpots) = (ame.attribute, ame.armourPiercing, ame.faction, ame.hidingSpots);
        this.target = targetGO!.Get<Entity>();
        oldValues = Exchange(new()
        {
            dataBool = armourPiercing,
            dataInt = attribute == EntAttribute.Faction ? (int)faction : (int)hidingSpots,
        });
        if (!ame.revertable)
            Cancel();
    }

    protected override void Undo()
    {
        if (ame.OrNone() is not { revertable: false })
            Exchange(oldValues);
    }

    /// <summary>Sets the attribute, and answers what it was.</summary>
    MultiData Exchange(MultiData now)
    {
        var old = new MultiData();
        if (!target.Alive())
            return old;
        if (attribute == EntAttribute.Faction)
            (old.dataInt, target.Faction) = ((int)target.Faction, (Faction)now.dataInt);
        else if (attribute == EntAttribute.ArmourPiercing && target.MainAttack.OrNone() is { } attack)
            (old.dataBool, attack.pierceArmour) = (attack.pierceArmour, now.dataBool);
        else if (attribute == EntAttribute.HidingSpots && target.commands.OrNone() is { } commands)
            (old.dataInt, commands.validHidingSpots) = ((int)commands.validHidingSpots, (HidingSpotType)now.dataInt);
        return old;
    }
}
