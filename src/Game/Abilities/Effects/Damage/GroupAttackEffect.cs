namespace Game.Abilities.Effects;

/// <summary>Gives its user an order for the group attack, or takes its own ability back.</summary>
public sealed class GroupAttackEffect : AbilityEffect
{
    /// <summary>The target becomes the order; off cancels the ability instead.</summary>
    public bool markTarget = true;

    /// <summary>Templates that the user gets with the order.</summary>
    public List<Ability> addAbilities = [];

    public override string PlainEnglish =>
        $"{DefaultDelayText}, the user will {(markTarget ? "mark" : "unmark")} {AreaText} as a Group Attack target.";

    public override IEnumerator OnActivate(Target target)
    {
        if (!target.targetGO.Alive())
            yield break;
        if (!markTarget)
        {
            Ability!.Cancel();
            yield break;
        }
        User!.isGroupAttacking = true;
        User.commands.OrNone()?.QueueActions(target.targetGO);
        addAbilities.ForEach(User.abilities!.AddAbility);
    }

    /// <summary>For content to wire: aims the user's main attack at a unit, and marks the floor under it.</summary>
    public void SetGroupAttackTarget(Entity? entity)
    {
        if (User!.MainAttack.OrNone() is { } attack)
            attack.groupAttackTarget = entity;
        entity.OrNone()?.uiInfo.OrNone()?.GroupAttackTile.OrNone()?.SetActive(true);
    }
}
