using System.Text.Json;

namespace Tarnwick.Utils;

/// <summary>
/// A part of a save's document. Its fields keep their order and a name may stand many times, which the library's own
/// document can't hold.
/// </summary>
public sealed class JSONObject(JsonValueKind kind = JsonValueKind.Object, string text = "")
{
    public JsonValueKind Kind => kind;

    /// <summary>Of a text, the text; of another plain value, how it is written.</summary>
    public string Text => text;

    /// <summary>An object's fields, or a list's elements with empty names.</summary>
    public List<(string Name, JSONObject Value)> Fields { get; } = [];

    /// <summary>The first field of that name.</summary>
    public JSONObject? this[string name] => Fields.Find(field => field.Name == name).Value;

    /// <exception cref="JsonException">It is no JSON.</exception>
    public static JSONObject Parse(string json)
    {
        using var document = JsonDocument.Parse(json);
        return Of(document.RootElement);
    }

    static JSONObject Of(JsonElement element)
    {
        var kind = element.ValueKind;
        var made = new JSONObject(kind, kind switch
        {
            JsonValueKind.Object or JsonValueKind.Array => "",
            JsonValueKind.String => element.GetString()!,
            _ => element.GetRawText(),
        });
        if (kind == JsonValueKind.Object)
            made.Fields.AddRange(element.EnumerateObject().Select(field => (field.Name, Of(field.Value))));
        else if (kind == JsonValueKind.Array)
            made.Fields.AddRange(element.EnumerateArray().Select(item => ("", Of(item))));
        return made;
    }

    public override string ToString() => kind switch
    {
        JsonValueKind.Object => $"{{{string.Join(',', Fields.Select(field => $"{Quoted(field.Name)}:{field.Value}"))}}}",
        JsonValueKind.Array => $"[{string.Join(',', Fields.Select(field => field.Value))}]",
        JsonValueKind.String => Quoted(text),
        _ => text,
    };

    static string Quoted(string text) => JsonSerializer.Serialize(text);
}

/// <summary>Shorter ways through a save's document.</summary>
public static class JSONObjectExtensions
{
    /// <summary>Adds a field or, to a list, an element without a name.</summary>
    public static void AddFieldIfField(this JSONObject document, string name, JSONObject value) =>
        document.Fields.Add((document.Kind == JsonValueKind.Array ? "" : name, value));

    public static void AddFieldIfField(this JSONObject document, string name, string text) =>
        document.AddFieldIfField(name, new JSONObject(JsonValueKind.String, text));

    /// <summary>The first object in it whose field has this text.</summary>
    public static JSONObject? FindElementWithFieldnameAndValue(this JSONObject document, string name, string text) =>
        document.Fields.Find(element => element.Value[name]?.Text == text).Value;

    /// <summary>Empty when there is no such field.</summary>
    public static string GetFieldAsString(this JSONObject document, string name) => document[name]?.Text ?? "";
}
