using Game;
using Game.Abilities;
using Game.Abilities.Effects;
using Stat = Game.Abilities.Effects.StatModEffect.Stat;

/// <summary>Tells what an upgrade costs and does; of one that transforms, how the new unit compares and what it can do.</summary>
public static class UpgradeTooltip
{
    public static string Of(BiomassUpgrade upgrade, Entity unit)
    {
        var target = upgrade.unlockAbilities.Living().SelectMany(ability => ability.AbilityEffects).OfType<TransformEffect>()
            .FirstOrDefault().OrNone()?.transformConfig.GetSafe(0)?.toEntity;
        return new TooltipMarkup("biomassupgrade")
            .Say("name", Strong(upgrade.UpgradeName))
            .Say("biomasscost", $"<b>{HandleBiomass(upgrade.biomassCost)}</b>")
            .Say("description", upgrade.Description)
            .Say("stats", target.Alive() ? Strong(Stats(unit, target)) : "")
            .Say("abilities", target.Alive() ? Abilities(target) : "")
            .ToString();
    }

    static string Strong(string text) => $"<color=#ffffffff><b>{text}</b></color>";

    public static string HandleBiomass(int biomass) => biomass == 0 ? "-"
        : HudText.RedUnless(!(BiomassManager.Instance.OrNone()?.globalBiomass.Value < biomass), $"{biomass}");

    public static string HandleStat(int baseValue, int modifiedValue) => modifiedValue == 0 ? "-"
        : modifiedValue == baseValue ? $"{modifiedValue}"
        : $"{modifiedValue}".SetColor(modifiedValue > baseValue ? HudText.Good : HudText.Bad);

    static string Stats(Entity unit, Entity target)
    {
        var level = target.LevelStats;
        var damage = unit.Get<AttackConfig>().OrNone() is { } attack ? Line("dmg", attack.damage, Damage(target)) : "";
        return Columns(Line("hp", unit.health.max.Value, Modified(level?.HP ?? target.health.max.Value, Stat.HealthMax)),
                Line("arm", unit.armour.data.Value, Modified(level?.Armor ?? target.armour.data.Value, Stat.Armour)))
            + Columns(Line("atk", unit.attackActions.max.Value,
                Modified(level?.AttackActions ?? target.attackActions.max.Value, Stat.AttackActionMax)), damage)
            + Line("ap", unit.ap.max.Value, Modified(level?.AP ?? target.ap.max.Value, Stat.APMax));

        int Modified(int value, Stat stat) => value + (int)SumPotentialStatMods(target, stat);
        static string Columns(string left, string right) => $"{left}<indent=50%>{right}</indent>\n";
        static string Line(string term, int now, int then) =>
            $"{LocaliseUtil.GetTerm("ui/general/" + term)}: {HandleStat(now, then)}";
    }

    static int Damage(Entity target) => target.Get<AttackConfig>().OrNone() is not { } attack ? 0
        : (int)(((target.LevelStats?.AttackDamage ?? attack.damage) + SumPotentialStatMods(target, Stat.DamageBase))
            * (1 + SumPotentialStatMods(target, Stat.DamageMultiplier) / 100) + SumPotentialStatMods(target, Stat.DamageBonus));

    /// <summary>What a template's passive abilities will add to a stat once it is a unit.</summary>
    static float SumPotentialStatMods(Entity target, Stat stat) => StartingAbilities(target)
        .Where(ability => ability.abilityType == AbilityType.Passive).SelectMany(ability => ability.AbilityEffects)
        .OfType<StatModEffect>().Where(effect => effect.stat == stat).Sum(effect => effect.value);

    static List<Ability> StartingAbilities(Entity target) =>
        target.Get<EntityAbilities>().OrNone()?.startingAbilities.Living() ?? [];

    static string Abilities(Entity target) => string.Join("\n<size=8>\n</size>", StartingAbilities(target)
        .Where(ability => ability.MiniTooltip != "" && (ability.displayOnAbilityBar || ability.ShouldDisplayInPassives))
        .OrderBy(ability => ability.abilityType != AbilityType.Activated).ThenBy(ability => ability.DisplayName)
        .Select(ability => $"{Strong($"•<indent=2em>{ability.DisplayName}: ")}{ability.MiniTooltip}</indent>"));
}
