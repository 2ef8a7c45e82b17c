namespace Game.Abilities.Effects;

/// <summary>Tells the health bar how much of its length is only lent, by the first stat change beside it.</summary>
public sealed class ExtraMaxHealthChangeEffect : AbilityEffect, IChecked
{
    [GameSave] public float maxHealthDelta;

    public override string PlainEnglish => "Updates extra max hp display.";

    public void Check(Mistakes mistakes)
    {
        if (Get<StatModEffect>().OrNone() is not { stat: StatModEffect.Stat.Health or StatModEffect.Stat.HealthMax })
            mistakes.Add("the first StatModEffect beside it must be the one that changes health");
    }

    public override IEnumerator OnActivate(Target target)
    {
        // Not sooner: a booster writes its amount into the stat change just before each use.
        maxHealthDelta = Get<StatModEffect>().OrNone()?.value ?? 0;
        if (target.targetGO.Alive())
            AddEffectInstance(new ExtraMaxHealthChangeEffectInstance(), target);
        yield break;
    }
}

public sealed class ExtraMaxHealthChangeEffectInstance : UndoneInstance<ExtraMaxHealthChangeEffect>
{
    [GameSave] public float value;
    [GameSave] public Entity? targetEntity;

    public override void Init(AbilityEffect source, Target target)
    {
        base.Init(source, target);
        (value, targetEntity) = (abilityEffect!.maxHealthDelta, targetGO!.Get<Entity>());
        Announce(value);
    }

    protected override void Undo() => Announce(-value);

    void Announce(float change) => targetEntity.OrNone()?.events.onExtraMaxHealthChanged.Raise(change);
}
