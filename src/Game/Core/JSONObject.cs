using System.Text.Json.Nodes;

namespace Tarnwick.Utils;

/// <summary>Shorter ways through a save's document.</summary>
public static class JSONObjectExtensions
{
    /// <summary>Adds a field or, to a list, an element without a name.</summary>
    public static void AddFieldIfField(this JsonNode document, string name, JsonNode? value)
    {
        if (document is JsonArray list)
            list.Add(value);
        else
            document[name] = value;
    }

    /// <summary>The first object in a list whose field has this text.</summary>
    public static JsonNode? FindElementWithFieldnameAndValue(this JsonNode document, string name, string text) =>
        (document as JsonArray)?.FirstOrDefault(element =>
            element is JsonObject one && one.ContainsKey(name) && one.GetFieldAsString(name) == text);

    /// <summary>Empty when there is no such field.</summary>
    public static string GetFieldAsString(this JsonNode document, string name) =>
        (document as JsonObject)?[name]?.ToString() ?? "";
}
