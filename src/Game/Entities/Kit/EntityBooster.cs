using Game.Abilities;
using Game.Abilities.Effects;

/// <summary>Lets the player's boosters work on a unit.</summary>
public sealed class EntityBooster : GameBehaviour
{
    Entity entity = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        entity = Get<Entity>()!;
        GlobalEventsManager.Instance.onBoosterApply.Add(ApplyBooster);
    }

    protected override void OnDestroy() => GlobalEventsManager.Instance.onBoosterApply.Remove(ApplyBooster);

    public void ApplyBooster(Ability abilityPrefab, Booster booster)
    {
        if (!entity.abilities.Alive())
            return;
        var abilities = entity.abilities;
        if (!abilities.HasAbility(abilityPrefab))
            abilities.AddAbility(abilityPrefab);
        if (abilities.GetAbility(abilityPrefab).FirstOrDefault().OrNone() is not { } ability)
            return;
        ability.Cancel();
        if (ability.AbilityEffects is [StatModEffect effect, ..]
            && booster.stat is StatModEffect.Stat.AP or StatModEffect.Stat.Armour or StatModEffect.Stat.AttackAction
                or StatModEffect.Stat.Health or StatModEffect.Stat.Biomass)
        {
            effect.stat = booster.stat;
            effect.applicationMode = booster.stat == StatModEffect.Stat.Biomass
                ? StatModEffect.AppMode.Replace
                : StatModEffect.AppMode.CurrentAndMax;
            effect.value = booster.value;
            effect.revertable = true;
            effect.duration = booster.turnDuration;
        }
        // One unit a frame, so that the player sees each grow stronger.
        MainThreadDispatcher.Instance.Add(() => abilities.OrNone()?.UseAbility(abilityPrefab, forceActive: false));
    }
}
