using Game.Abilities.Effects;

namespace Game.Abilities.Triggers;

/// <summary>Sets off when the group mode goes on, and takes the ability's bonus back when it goes off.</summary>
public sealed class OnGroupAttackTrigger : AbilityTrigger
{
    /// <summary>The mode alone isn't enough: another of the group must have been ordered to strike before.</summary>
    public bool wantsCompany;

    bool isOn;

    protected override void Init() => WhenLoaded(() =>
    {
        if (GroupAttack.Instance.OrNone() is not { } group)
            return;
        // A save keeps the bonus, but not the mode: nothing else would ever end it.
        EndBonuses(bonus => bonus.abilityEffect.OrNone() is { requireGroupAttack: true });
        Listen(group.onGroupAttack, (_, _) => Follow());
        Listen(group.onOrdersChange, Follow);
        Follow();
    });

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (GroupAttack.Instance.Alive() && User.Alive())
            GroupAttack.Instance.buffedEntities.Remove(User);
    }

    void Follow()
    {
        var group = GroupAttack.Instance;
        if (isOn == (group.globalGroupAttack && (!wantsCompany || group.HasCompany(User))))
            return;
        isOn = !isOn;
        if (isOn)
        {
            OnTrigger([new(User.Object, TargetType.Attacker)]);
            return;
        }
        ability.ClearActivatedFlag();
        if (group.buffedEntities.Contains(User) && EndBonuses(bonus => bonus.targetGO == User.Object))
            group.buffedEntities.RemoveAll(other => other == User);
    }

    /// <summary>False when there was none.</summary>
    bool EndBonuses(Func<EffectInstance<StatModEffect>, bool> which)
    {
        var bonuses = ability.AbilityEffects.SelectMany(effect => effect.effectInstances).OfType<EffectInstance<StatModEffect>>()
            .Where(which).ToList();
        bonuses.ForEach(bonus => bonus.Cancel());
        return bonuses.Count > 0;
    }
}
