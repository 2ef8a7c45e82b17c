namespace Game.Abilities.Effects;

/// <summary>Lets its user strike as it would when told to, at a price of the effect's own if need be.</summary>
public sealed class AttackEffect : AbilityEffect
{
    /// <summary>Whether the main attack's action points are paid, or those below.</summary>
    public CostMode apCostMode;

    /// <summary>Action points for each blow.</summary>
    public int apCost;

    /// <summary>Whether the main attack's attack actions are paid, or those below.</summary>
    public CostMode attackActionCostMode;

    /// <summary>Attack actions for each blow.</summary>
    public int attackActionCost;

    /// <summary>Its blows count as answers to a blow.</summary>
    public bool isRetaliation;

    /// <summary>Only the best target of the area is struck, not each in turn.</summary>
    public bool singleTarget = true;

    public int APCost => apCostMode == CostMode.Custom ? apCost : User!.MainAttack.OrNone()?.apCost ?? 0;
    public int AttackActionCost =>
        attackActionCostMode == CostMode.Custom ? attackActionCost : User!.MainAttack.OrNone()?.attackActionCost ?? 0;

    public override string PlainEnglish =>
        $"{DefaultDelayText}, the ability performs an attack using the user's default attack configuration against {AreaText}."
        + " This effect costs " + (apCostMode == CostMode.Custom ? $"{apCost} AP." : " the user's default AP attack cost.")
        + " This effect costs " + (attackActionCostMode == CostMode.Custom
            ? $"{attackActionCost} Attack Actions."
            : " the user's default AttackAction cost.");

    public override bool IsUsableWithTargets(List<Target>? targets) => User.OrNone() is { } user
        && user.unit.Alive() && user.MainAttack.Alive() && !user.movement.IsHidingSpotExitObstructed
        && user.ap.data.Value >= APCost && user.attackActions.data.Value >= AttackActionCost
        && (targets?.Find(target => target.targetType == AoE.origin) is not { } aim
            || UnitsAround(aim).Any(static victim => victim.IsAlive && victim.canBeAttacked));

    /// <summary>Shows the harm of a blow that is aimed, from where it will be given.</summary>
    public override void OnChangePickTarget(SceneObject? target)
    {
        if (AoE.origin != TargetType.PickTarget)
            return;
        if (target.OrNone()?.Get<Entity>().OrNone() is { } victim)
            AttackPreview.ShowDamage(User!, victim, Get<MoveEffect>().OrNone()?.WayTo(target!) ?? [],
                isAfterGroup: User!.actions.OrNone() is { IsOrderPrepared: true });
        else
            OnEndPickTargets();
    }

    public override void OnEndPickTargets() => HUD.Instance.OrNone()?.damagePreview.OrNone()?.HideDamagePreview();

    public override IEnumerator OnActivate(Target target)
    {
        if (User.OrNone() is not { IsAlive: true } user)
            yield break;
        if (!singleTarget)
        {
            // Asked before each blow: an earlier one may have settled it.
            foreach (var victim in UnitsAround(target).Where(CanStrike))
                yield return user.Run(Attack(victim.Object));
        }
        else if (TargetToAttack(target).OrNone() is { } best)
        {
            yield return user.Run(Attack(best.Object));
        }
    }

    /// <summary>The target when only one is struck; none when it strikes all, or finds nobody.</summary>
    public Entity? TargetToAttack(Target target)
    {
        if (!singleTarget)
            return null;
        var open = UnitsAround(target).Where(CanStrike).ToList();
        // Two whose ways cross share a tile for a moment, and the blow is for the one who is aimed at.
        if (open.Find(victim => victim.Object == target.targetGO).OrNone() is { } aimed)
            open.RemoveAll(other => other != aimed && other.CurrentTile == aimed.CurrentTile);
        return AimingSystem.Instance.ChooseBestTarget(User!, open);
    }

    bool CanStrike(Entity victim) => User!.MainAttack.Alive() && User.unit.Alive() && User.unit.IsAttackable(victim);

    IEnumerator Attack(SceneObject victim)
    {
        var (user, attack) = (User!, User!.MainAttack!);
        var ownCosts = (attack.apCost, attack.attackActionCost);
        (attack.apCost, attack.attackActionCost, attack.isRetaliating) = (APCost, AttackActionCost, isRetaliation);
        try
        {
            yield return user.Run(user.actions!.DoAction(DefaultActions.Instance.attack, victim));
        }
        finally
        {
            (attack.apCost, attack.attackActionCost) = ownCosts;
            attack.isRetaliating = false;
        }
    }
}
