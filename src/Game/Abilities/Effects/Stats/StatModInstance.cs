using static Game.Abilities.Effects.StatModEffect;

namespace Game.Abilities.Effects;

/// <summary>One change to one unit's number, and what it takes to undo it.</summary>
public sealed class StatModInstance : UndoneInstance<StatModEffect>
{
    [GameSave] Stat stat;
    [GameSave] AppMode applicationMode;
    [GameSave] AttackConfigType attackConfig;
    [GameSave] public int attackConfigIndex;
    [GameSave] float value;

    // What was really added; for Replace and CurrentAndMax the number as it was before.
    [GameSave] float modifier;

    // As it was before.
    [GameSave] float currentMax;
    [GameSave] StatModEffect? sme;
    [GameSave] Entity? target;

    public Stat Stat => stat;
    public AppMode ApplicationMode => applicationMode;
    public float Value => value;
    public float FinalValue => modifier;
    public float FinalMaxValue => currentMax;

    UnitStat Number => new(target!, stat, attackConfig == AttackConfigType.AttackConfig ? attackConfigIndex : 0);

    public override void Init(AbilityEffect source, Target target)
    {
        base.Init(source, target);
        sme = abilityEffect!;
        (stat, applicationMode, value) = (sme.stat, sme.applicationMode, sme.value);
        (attackConfig, attackConfigIndex) = (sme.attackConfig, sme.attackConfigIndex);
        this.target = targetGO!.Get<Entity>();
        ApplyMod();
        if (!sme.revertable)
            Cancel();
    }

    void ApplyMod()
    {
        var number = Number;
        var before = number.Value;
        currentMax = number.Max;
        switch (applicationMode)
        {
            case AppMode.FixedAmount:
                number.Value += value;
                break;
            case AppMode.Percentage:
                // Multiplied first: a tenth of 30 must not come out a hair below 3.
                number.Value += MathF.Floor(before * value / 100);
                break;
            case AppMode.AddOld:
                number.Max += before;
                number.Value += number.Max;
                break;
            case AppMode.Replace:
                number.Value = value;
                break;
            case AppMode.CurrentAndMax:
                number.Max += value;
                number.Value += value;
                break;
            case AppMode.ChangeBiomass:
                EatUser();
                break;
        }
        modifier = applicationMode is AppMode.Replace or AppMode.CurrentAndMax ? before : number.Value - before;
        RefreshCard();
    }

    void EatUser()
    {
        var amount = Eating.Gain(target!, User!);
        Log.Info($"Biomass: {amount}Consumer: {target!.DisplayName}");
        Log.Info("Biomass pile Consumption");
        User!.Object.Tag = "NoSave";
    }

    protected override void Undo()
    {
        if (!target.Alive() || sme.OrNone() is { revertable: false })
            return;
        RevertMod();
        RefreshCard();
    }

    void RevertMod()
    {
        var number = Number;
        var now = number.Value;
        if (applicationMode == AppMode.CurrentAndMax)
            number.Max -= (int)value;
        var back = applicationMode switch
        {
            AppMode.Replace => modifier,
            AppMode.CurrentAndMax => WithoutLoan(now, number.Max),
            _ => now - modifier,
        };
        // Health would bring the dead back, outside the battle.
        if (stat != Stat.Health || target!.IsAlive)
            number.Value = back;
        if (applicationMode == AppMode.AddOld)
            number.Max = currentMax;
    }

    /// <summary>
    /// New wounds close, dents too, and what was healed stays. Spent points stay spent: a rarer booster, which ends the older
    /// one, would else bring them back in the middle of the turn.
    /// </summary>
    float WithoutLoan(float now, float most) =>
        stat is Stat.Health or Stat.Armour ? Math.Max(OwnBefore(most), now - value) : now - value;

    /// <summary>The old value, less another's loan that was in it and has ended since: by so much the most has fallen.</summary>
    float OwnBefore(float most) => modifier - Math.Max(0, currentMax - most);

    /// <summary>There is one card for all: anybody else would take it from the selected unit, and its buttons too.</summary>
    void RefreshCard()
    {
        (Selected(target).OrNone() ?? Selected(User)).OrNone()?.DisplayUI();

        static UIInfo? Selected(Entity? unit) => unit.OrNone()?.uiInfo.OrNone() is { isSelected: true } info ? info : null;
    }
}
