using Game.Abilities;
using static LocaliseUtil;

/// <summary>What the screen tells about an ability.</summary>
public static class AbilityTexts
{
    /// <summary>What an ability costs; what can't be paid is red.</summary>
    public static string Costs(Ability ability)
    {
        var attacks = GetTerm("ui/abilities/atk_cost") + (ability.attackActionCost == 1 ? "" : "s");
        (int Amount, string Unit, bool CanPay)[] costs =
        [
            (ability.apCost, GetTerm("ui/general/ap"), ability.HasEnoughAP),
            (ability.attackActionCost, attacks, ability.HasEnoughAA),
            (ability.BiomassCost, GetTerm("ui/abilities/biomass_cost"), ability.HasEnoughBiomass),
        ];
        var list = string.Join(", ", costs.Where(cost => cost.Amount > 0)
            .Select(cost => HudText.RedUnless(cost.CanPay, $"{cost.Amount} {cost.Unit}")));
        return list == "" ? "" : $"<b>{GetTerm("ui/abilities/cost")} </b>{list}";
    }

    /// <summary>The key that uses the ability of this number.</summary>
    public static string KeyOf(int number) =>
        PlayerBindings.Instance.playerActions.useAbilities[number][0] is not { IsEmpty: false } binding ? ""
        : binding.Key is >= Key.Zero and <= Key.Nine ? $"{binding.Key - Key.Zero}" : $"{binding}";

    public static string ActiveTooltip(Ability ability) => new TooltipMarkup("activeability")
        .Say("name", ability.DisplayName).Say("mechanics", ability.Description.CleanOuter())
        .Say("flavour", ability.Flavour).Say("costs", Costs(ability))
        .Say("cooldown", $"{ability.cooldown}").Enable("cooldown_graphic", ability.cooldown > 0).ToString();

    public static string PassiveTooltip(Ability ability) => new TooltipMarkup("passiveability")
        .Say("name", ability.DisplayName).Say("mechanics", ability.PassiveDescription).Say("flavour", ability.Flavour).ToString();
}
