/*
 * Turns trigger flags into names and joins them in lower case with "or"; an empty list reads
 * "someone", which keeps the sentence around it whole.
 */
namespace Game.Abilities;

/// <summary>How triggers say whose doings they answer.</summary>
public static class TriggeredAbilityConfig
{
    public static List<string> TriggerTargetTypes2DisplayText(TriggerTargetTypes types) => types.GetFlags().ConvertAll(type =>
        type == TriggerTargetTypes.User ? "the user" : type == TriggerTargetTypes.Ally ? "an ally" : "an enemy");

    public static string FormatTriggerTargetTypesList(List<string> names) =>
        names.Count == 0 ? "someone" : names.FormatList("or").ToLowerInvariant();
}
