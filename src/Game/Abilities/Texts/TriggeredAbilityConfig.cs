namespace Game.Abilities;

/// <summary>How triggers say whose doings they answer.</summary>
public static class TriggeredAbilityConfig
{
    public static List<string> TriggerTargetTypes2DisplayText(TriggerTargetTypes _types) => _types.GetFlags().ConvertAll(type =>
        type == TriggerTargetTypes.User ? "the user" : type == TriggerTargetTypes.Ally ? "an ally" : "an enemy");

    public static string FormatTriggerTargetTypesList(List<string> _names) =>
        _names.Count == 0 ? "someone" : _names.FormatList("or").ToLowerInvariant();
}
