namespace Game.Abilities.Effects;

/// <summary>Puts another unit in the place of each one in its area, and lets it inherit from the old.</summary>
public sealed partial class TransformEffect : AbilityEffect, IChecked
{
    /// <summary>The old unit's number, the template's, all, nothing, or as far below the most as the old one was.</summary>
    public enum ValueSet { Old, New, Max, Zero, AddMaxDifference }

    public enum ReplaceUnitType { Exile, Kill }

    const float secondsUntilSwitchedOff = 0.5f;

    /// <summary>Which units become what; a unit that no row fits stays as it is.</summary>
    public List<TransformConfig> transformConfig = [];

    /// <summary>What the new unit starts with.</summary>
    public ValueSet setAP, setHealth, setArmour, setAttackActions;

    /// <summary>The new unit gets the old one's abilities, but for this one and for buffs and debuffs.</summary>
    public bool transferOldAbilities = true;

    /// <summary>The new unit gets the old one's buffs and debuffs, for the turns that they have left.</summary>
    public bool transferBuffsAndDebuffs = true;

    /// <summary>The new unit gets the old one's boosters, for the turns that they have left.</summary>
    public bool transferBoosters;

    /// <summary>How many units that its user transformed may live at once; 0 for any number.</summary>
    public int transformLimit = 999;

    /// <summary>At the limit the oldest of those units makes room; otherwise the ability can't be used then.</summary>
    public bool replaceOldEntities;

    /// <summary>The new unit walks the old one's round.</summary>
    public bool transferPatrolRoute;

    /// <summary>The old one's object is switched off half a second later, and with it all that it was doing.</summary>
    public bool diablePrevEntity;

    /// <summary>How the oldest unit makes room when the limit is reached.</summary>
    public ReplaceUnitType replaceUnitType;

    // The oldest first.
    [GameSave] List<Entity> transformedEntities = [];

    public List<TransformConfig> Transformations => transformConfig;

    IEnumerable<TransformConfig> Rows =>
        transformConfig.Where(row => row?.toEntity.Alive() == true).OrderBy(row => row.Vagueness);

    bool IsAtLimit => transformLimit > 0 && transformedEntities.Count >= transformLimit;

    public void Check(Mistakes mistakes)
    {
        if (Rows.Any(row => row.fromEntity.Alive() && row.fromSkin == ""))
            mistakes.Add(nameof(transformConfig),
                $"a row with a fromEntity needs a fromSkin, if only '{TransformConfig.AnySkin}'");
    }

    public override bool IsUsableWithTargets(List<Target>? targets)
    {
        transformedEntities.RemoveAll(unit => !unit.Alive() || !unit.Object.Active || !unit.IsAlive);
        // What came of a unit in a locker would stand in it for good.
        return (!IsAtLimit || replaceOldEntities)
            && !(AoE.targetConfig.Has(TargetConfig.EffectTargetTypes.User) && User.OrNone()?.hidingSpot.Alive() == true);
    }

    public override IEnumerator OnActivate(Target target)
    {
        if (replaceOldEntities && IsAtLimit)
            RemoveOldest();
        foreach (var unit in UnitsAround(target))
            if (!unit.isExiled && Rows.FirstOrDefault(row => row.Fits(unit)) is { } row)
                yield return Replace(unit, row);
    }

    void RemoveOldest()
    {
        var oldest = transformedEntities[0].OrNone();
        transformedEntities.RemoveAt(0);
        if (replaceUnitType == ReplaceUnitType.Kill)
            oldest.OrNone()?.health.data.Value = 0;
        else
            oldest.OrNone()?.Exile();
    }

    IEnumerator Replace(Entity old, TransformConfig row)
    {
        var heir = MakeHeir(old, row);
        PassStats(old, heir);
        PassAbilities(old, heir);
        // Again: boosters had their share in the old one's. Their end brings back what they found, so the first time counts too.
        PassStats(old, heir);
        transformedEntities.Add(heir);
        if (transferPatrolRoute && old.unit.Alive() && heir.unit.Alive())
            PassRound(old.unit, heir.unit);
        heir.Appear();
        GlobalEventsManager.Instance.onEntityTransformed.Raise(old, heir);
        foreach (var status in Heirlooms.AbilitiesOf(old).FindAll(Heirlooms.IsStatusEffect))
            old.abilities!.RemoveAbilityInstance(status);
        old.Exile();
        if (diablePrevEntity)
        {
            yield return Wait.Seconds(secondsUntilSwitchedOff);
            old.OrNone()?.Object.SetActive(false);
        }
        GlobalEventsManager.Instance.onPostEntityTransformed.Raise(old, heir);
        yield return null;
    }

    Entity MakeHeir(Entity old, TransformConfig row)
    {
        var heir = InstantiateWrapper.Instantiate(row.toEntity!, old.Transform.Position, old.Transform.Rotation);
        heir.Object.SetParent(old.Object.Parent);
        heir.Name = row.toEntity!.Name;
        // First, or they would overwrite all that it inherits.
        heir.SetUnitStats();
        if (row.toSkin is not ("" or TransformConfig.DefaultSkin))
            heir.animationConfig.OrNone()?.Skin = row.toSkin;
        if (old.entityAccessory.OrNone() is { } worn)
            heir.entityAccessory.OrNone()?.EquipAccessory(worn.currentAccessoryName, worn.currentAccessoryAbility);
        return heir;
    }

    void PassStats(Entity old, Entity heir)
    {
        // Wounds with which a tougher kind lived on must not kill this one.
        SetStatValue(heir.health, old.health, setHealth, least: 1);
        SetStatValue(heir.armour, old.armour, setArmour);
        SetStatValue(heir.attackActions, old.attackActions, setAttackActions);
        SetStatValue(heir.ap, old.ap, setAP);
    }

    /// <param name="least">What it keeps, however much the old one lacked.</param>
    static void SetStatValue(ClampedInt now, ClampedInt old, ValueSet set, int least = 0) => now.data.Value = set switch
    {
        ValueSet.Old => old.data.Value,
        ValueSet.Max => now.max.Value,
        ValueSet.Zero => 0,
        ValueSet.AddMaxDifference => Math.Max(least, old.data.Value + now.max.Value - old.max.Value),
        _ => now.data.Value,
    };

    void PassAbilities(Entity old, Entity heir)
    {
        var others = Heirlooms.AbilitiesOf(old).FindAll(ability => ability != Ability);
        if (transferOldAbilities)
            foreach (var ability in others.FindAll(ability => !Heirlooms.IsStatusEffect(ability)))
                heir.abilities.OrNone()?.AddAbility(ability.Prefab);
        if (transferBuffsAndDebuffs)
            foreach (var status in others.FindAll(Heirlooms.IsStatusEffect))
                Heirlooms.PassStatusEffect(status, heir);
        if (transferBoosters)
            Heirlooms.PassBoosters(old, heir, but: Ability);
    }

    static void PassRound(Unit old, Unit heir)
    {
        if (old.patrolRoute.Alive())
            heir.AssignNewPatrolRoute(old.patrolRoute);
        else if (old.patrolManager.Alive())
            heir.AssignPatrolManager(old.patrolManager);
    }
}
