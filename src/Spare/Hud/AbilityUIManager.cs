using Game.Abilities;

/// <summary>Two fixed panels that tell of the active and of the passive ability that was last pointed at.</summary>
public sealed class AbilityUIManager : HudPiece
{
    /// <summary>The panels, each with an <see cref="AbilityInfoUI"/>.</summary>
    public AbilityInfoUI ActiveAbilitiesParent = null!, PassiveAbilitiesParent = null!;

    /// <summary>The bar of buttons: only an ability with a button there is told of as active.</summary>
    public AbilityBar abilityBar = null!;

    /// <summary>Speaks for a unit without active abilities; may be left out.</summary>
    public PassiveAbilityGrid? passiveGrid;

    protected override void OnEnable()
    {
        On.Add(Bus.onAbilityBarShow, Select);
        On.Add(Bus.onAbilityHover, UpdateAbilityInfo);
    }

    protected override void OnDisable() => On.End();

    /// <summary>Tells of the unit's first ability.</summary>
    public void Select(bool state, Entity? entity)
    {
        if (!state || entity.OrNone()?.abilities.OrNone() is not { } held)
            return;
        var nodes = passiveGrid.OrNone()?.ActiveNodes ?? [];
        nodes.ForEach(node => node.EnableOverlay(false));
        if (held.Instances.Find(ability => ability.abilityType == AbilityType.Activated).OrNone() is { } first)
            UpdateAbilityInfo(first, AbilityType.Activated);
        else if (nodes.Count > 0 && held.Instances.Exists(ability => ability.abilityType == AbilityType.Passive))
        {
            nodes[0].EnableOverlay(true);
            ActiveAbilitiesParent.UpdatePassiveInfo(new(nodes[0].Ability!.DisplayName, nodes[0].Ability!.Description));
        }
    }

    public void UpdateAbilityInfo(Ability ability, AbilityType type)
    {
        if (type != AbilityType.Activated)
            PassiveAbilitiesParent.UpdatePassiveInfo(new(ability.DisplayName, ability.Description));
        else if (abilityBar.Buttons.Find(button => button.Ability == ability).OrNone() is { } button)
            ActiveAbilitiesParent.UpdateActiveInfo(new(ability.DisplayName, ability.Description, button.CostsInfo,
                ability.cooldown));
    }
}

public sealed record AbilityTooltipInfo(string displayName, string description, string costInfo = "", int cooldown = 0);

/// <summary>A panel's texts about one ability.</summary>
public sealed class AbilityInfoUI : Component
{
    /// <summary>A passive ability fills only the first two.</summary>
    public Label? abilityName, abilityDescription, abilityCost, abilityCooldown;

    public void UpdateActiveInfo(AbilityTooltipInfo info)
    {
        UpdatePassiveInfo(info);
        abilityCost.Show(info.costInfo);
        abilityCooldown.Show(LocaliseUtil.Format("ui/battle/cools_down/" + (info.cooldown == 1 ? "turn" : "turns"), info.cooldown));
    }

    public void UpdatePassiveInfo(AbilityTooltipInfo info)
    {
        abilityName.Show(info.displayName);
        abilityDescription.Show(info.description);
    }
}
