namespace Game.Abilities.Triggers;

/// <summary>Pieces of the sentences in which triggers describe themselves.</summary>
static class TriggerTexts
{
    public static string Phrase(this TriggerTargetTypes whose) =>
        TriggeredAbilityConfig.FormatTriggerTargetTypesList(TriggeredAbilityConfig.TriggerTargetTypes2DisplayText(whose));

    public static string Phrase(this TargetConfig filter) => TargetConfig.FormatTargetTypes(filter.targetTypes, "or", false);

    public static string WarningIfNone(this TriggerTargetTypes whose, string role) => whose.HasAnyFlag()
        ? ""
        : $"<warning> Warning: You have no {role} types selected!  This ability won't trigger!</warning>";
}
