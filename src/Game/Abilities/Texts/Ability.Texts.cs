namespace Game.Abilities;

// What players read of it. A text may name a number of the ability's components: "%DamageEffect.damage%".
public sealed partial class Ability
{
    static readonly string[] namespaces = ["Game.Abilities.Effects", "Game.Abilities", "Game.Abilities.Triggers"];

    public string DisplayName => LocaliseUtil.TextOrTerm(displayName);
    public string Description =>
        description == "" ? ParseWarnings(PlainEnglish) : Filled(LocaliseUtil.TextOrTerm(description));
    public string HiveDescription => hiveDescription == "" ? Description : Filled(LocaliseUtil.TextOrTerm(hiveDescription));
    public string ChangedStatDescription => Filled(LocaliseUtil.TextOrTerm(changedStatDescription));
    public string Flavour => Filled(LocaliseUtil.TextOrTerm(flavour));
    public string PassiveDescription => Filled(LocaliseUtil.TextOrTerm(passiveDescription));
    public string MiniTooltip => LocaliseUtil.GetTerm(miniTooltip);
    public string AbilityTypeStr => abilityType == AbilityType.Activated ? "Active" : $"{abilityType}";

    /// <summary>What it writes of itself from its settings, with warnings of those that can't work.</summary>
    public string PlainEnglish => new AbilityDescription(this).Text;

    public static string ParseWarnings(string text) =>
        text.Replace("<warning>", "<color=yellow>").Replace("</warning>", "</color>");

    internal string Filled(string text) => text.ParseFields(Object, namespaces);
}
