using Game;
using Game.Abilities;
using Game.Abilities.Effects;
using Game.Mutagen;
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

    /// <summary>What a unit will have that comes of another, or of nobody yet.</summary>
    public static (int Health, int Damage) Promise(Entity target, Entity? old)
    {
        var changes = ChangesTo(target, old);
        return (Health(target, changes), Damage(target, changes));
    }

    static string Stats(Entity unit, Entity target)
    {
        var (level, changes) = (target.LevelStats, ChangesTo(target, unit));
        var damage = unit.Get<AttackConfig>().OrNone() is { } attack ? Line("dmg", attack.damage, Damage(target, changes)) : "";
        return Columns(Line("hp", unit.health.max.Value, Health(target, changes)),
                Line("arm", unit.armour.data.Value, (level?.Armor ?? target.armour.data.Value) + (int)Sum(changes, Stat.Armour)))
            + Columns(Line("atk", unit.attackActions.max.Value,
                Most(level?.AttackActions ?? target.attackActions.max.Value, changes, Stat.AttackActionMax, Stat.AttackAction)), damage)
            + Line("ap", unit.ap.max.Value, Most(level?.AP ?? target.ap.max.Value, changes, Stat.APMax, Stat.AP));

        static string Columns(string left, string right) => $"{left}<indent=50%>{right}</indent>\n";
        static string Line(string term, int now, int then) =>
            $"{LocaliseUtil.GetTerm("ui/general/" + term)}: {HandleStat(now, then)}";
    }

    static int Most(int value, List<StatModEffect> changes, Stat most, Stat filled) => value + (int)(Sum(changes, most)
        + Sum(changes.FindAll(static change => change.applicationMode == StatModEffect.AppMode.CurrentAndMax), filled));

    static int Health(Entity target, List<StatModEffect> changes) =>
        Most(target.LevelStats?.HP ?? target.health.max.Value, changes, Stat.HealthMax, Stat.Health);

    static int Damage(Entity target, List<StatModEffect> changes) => target.Get<AttackConfig>().OrNone() is not { } attack ? 0
        : (int)(((target.LevelStats?.AttackDamage ?? attack.damage) + Sum(changes, Stat.DamageBase))
            * (1 + Sum(changes, Stat.DamageMultiplier) / 100) + Sum(changes, Stat.DamageBonus));

    static float Sum(List<StatModEffect> changes, Stat stat) =>
        changes.Where(change => change.stat == stat).Sum(static change => change.value);

    /// <summary>
    /// What will change a template's numbers once it is a unit: its passive abilities, those that the player has bought for its
    /// kind, and the buffs and boosters that it takes over.
    /// </summary>
    static List<StatModEffect> ChangesTo(Entity target, Entity? old) =>
    [
        .. ChangesBy(StartingAbilities(target).Concat(MutagenManager.BoughtFor(target))
            .Where(static ability => ability.abilityType == AbilityType.Passive)),
        .. ChangesBy(Heirlooms.AbilitiesOf(old).Where(static ability => ability.isBooster || Heirlooms.IsStatusEffect(ability)))
            .Where(static change => change.IsActive),
    ];

    static IEnumerable<StatModEffect> ChangesBy(IEnumerable<Ability> abilities) =>
        abilities.SelectMany(static ability => ability.AbilityEffects).OfType<StatModEffect>();

    static List<Ability> StartingAbilities(Entity target) =>
        target.Get<EntityAbilities>().OrNone()?.startingAbilities.Living() ?? [];

    static string Abilities(Entity target) => string.Join("\n<size=8>\n</size>", StartingAbilities(target)
        .Where(ability => ability.MiniTooltip != "" && (ability.displayOnAbilityBar || ability.ShouldDisplayInPassives))
        .OrderBy(ability => ability.abilityType != AbilityType.Activated).ThenBy(ability => ability.DisplayName)
        .Select(ability => $"{Strong($"•<indent=2em>{ability.DisplayName}: ")}{ability.MiniTooltip}</indent>"));
}
