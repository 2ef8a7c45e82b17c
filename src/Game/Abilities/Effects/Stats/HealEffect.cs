namespace Game.Abilities.Effects;

/// <summary>Gives health back: at once, or, with a duration, at the start of so many turns; below 0 of all.</summary>
public sealed class HealEffect : AbilityEffect
{
    /// <summary>Health for each unit each time.</summary>
    public int amount;

    public override string PlainEnglish =>
        $"{DefaultDelayText}, The ability heals {AreaText}, by {amount} HP{DefaultDurationText}"
        + WarnIf(SelectsNothing, "You have not selected any target types to heal.  You won't be able to heal!")
        + WarnIf(amount == 0, "Your heal value is 0. This won't heal anyone!");

    public override IEnumerator OnActivate(Target target)
    {
        if (!target.targetGO.Alive())
            yield break;
        if (duration != 0)
            AddEffectInstance(new HealOverTime(), target);
        else
            foreach (var unit in UnitsAround(target))
                Heal(unit, amount, User);
    }

    public override bool WorksOn(Entity unit) => Wounds(unit, User) > 0;

    internal static void Heal(Entity? unit, int amount, Entity? user)
    {
        if (unit.Alive() && Wounds(unit, user) is > 0 and var wounds)
            unit.health.data.Add(Math.Min(amount, wounds));
    }

    /// <summary>No filter keeps the dead out of their own ability's area, and they would raise themselves.</summary>
    static int Wounds(Entity unit, Entity? user) =>
        unit == user && !unit.IsAlive || unit.invincible.Value ? 0 : unit.health.max.Value - unit.health.data.Value;
}

public sealed class HealOverTime : EveryTurnInstance<HealEffect>
{
    [GameSave] public int amount;

    public override void Init(AbilityEffect source, Target target)
    {
        base.Init(source, target);
        amount = abilityEffect!.amount;
    }

    public override void ApplyEffect(SceneObject target) => HealEffect.Heal(target.Get<Entity>(), amount, User);
}
