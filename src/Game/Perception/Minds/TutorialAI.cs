namespace Game.Abilities;

/// <summary>
/// Makes a unit do what a lesson says, one step a turn. Meanwhile the unit has no other abilities; when it is done it gives
/// them back and steps behind the unit's own way of playing.
/// </summary>
public sealed class TutorialAI : EntityAI
{
    /// <summary>What was taken from the unit, in order: a save must not lose it.</summary>
    [GameSave] readonly List<Ability> disabledAbilityTemplates = [];

    /// <summary>Where the unit is to go; with none the lesson lets go of it.</summary>
    [GameSave] public Tile? targetTile;

    /// <summary>The unit does nothing in its turns.</summary>
    [GameSave] public bool freeze;

    public override string PlainEnglish => "Does whatever tutorial tells this unit to do.";

    public override IEnumerator DoTurn(Entity entity)
    {
        DisableOtherAbilities();
        yield return entity.Run(TutorialTurn());
    }

    IEnumerator TutorialTurn()
    {
        if (freeze)
            yield break;
        if (targetTile.OrNone() is not { } goal)
        {
            RevertToOriginalAI();
            yield break;
        }
        yield return MoveTo(goal);
        if (Self.CurrentTile != targetTile || Self.isExiled)
            yield break;
        RevertToOriginalAI();
        Self.unit.OrNone()?.ClearAllInvestigations(goCalm: false);
    }

    public void DisableOtherAbilities()
    {
        var held = Self.abilities!;
        var own = held.Instance2Prefab(Ability!);
        disabledAbilityTemplates.AddRange(held.Instances.ConvertAll(held.Instance2Prefab).Living()
            .FindAll(template => template != own));
        held.RemoveAbility(disabledAbilityTemplates);
    }

    public void ReEnableOtherAbilities()
    {
        disabledAbilityTemplates.ForEach(Self.abilities!.AddAbility);
        disabledAbilityTemplates.Clear();
    }

    public void RevertToOriginalAI()
    {
        ReEnableOtherAbilities();
        Object.SiblingIndex = Object.Parent!.Children.Count - 1;
    }
}
