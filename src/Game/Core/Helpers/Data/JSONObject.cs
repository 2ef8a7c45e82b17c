using System.Text;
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

    /// <summary>None unless it is true or false.</summary>
    public bool? Flag => kind is JsonValueKind.True or JsonValueKind.False ? kind == JsonValueKind.True : null;

    /// <summary>An object's fields, or a list's elements with empty names.</summary>
    public List<(string Name, JSONObject Value)> Fields => field ??= [];

    /// <summary>The first field of that name.</summary>
    public JSONObject? this[string name] => Fields.Find(field => field.Name == name).Value;

    /// <summary>All fields of that name.</summary>
    public IEnumerable<JSONObject> All(string name) => Fields.Where(field => field.Name == name).Select(field => field.Value);

    /// <exception cref="JsonException">It is no JSON.</exception>
    public static JSONObject Parse(string json)
    {
        using var document = JsonDocument.Parse(json);
        return Of(document.RootElement);
    }

    public static JSONObject Of(bool flag) => flag ? new(JsonValueKind.True, "true") : new(JsonValueKind.False, "false");

    /// <exception cref="JsonException">A text in it holds half a character.</exception>
    public static JSONObject Of(JsonElement element)
    {
        try
        {
            return Copy(element);
        }
        catch (InvalidOperationException broken)
        {
            throw new JsonException(broken.Message);
        }
    }

    public override string ToString() => ToString(pretty: false);

    /// <param name="pretty">Each field on a line of its own, indented by tabs.</param>
    public string ToString(bool pretty) => Write(new(), pretty ? 0 : null).ToString();

    static JSONObject Copy(JsonElement element)
    {
        var kind = element.ValueKind;
        var made = new JSONObject(kind, kind switch
        {
            JsonValueKind.Object or JsonValueKind.Array => "",
            JsonValueKind.String => element.GetString()!,
            _ => element.GetRawText(),
        });
        if (kind == JsonValueKind.Object)
            foreach (var field in element.EnumerateObject())
                made.Fields.Add((field.Name, Copy(field.Value)));
        else if (kind == JsonValueKind.Array)
            foreach (var item in element.EnumerateArray())
                made.Fields.Add(("", Copy(item)));
        return made;
    }

    /// <param name="depth">None for the compact layout.</param>
    StringBuilder Write(StringBuilder to, int? depth)
    {
        if (kind is not (JsonValueKind.Object or JsonValueKind.Array))
            return kind == JsonValueKind.String ? Quote(to, text) : to.Append(text);
        var isObject = kind == JsonValueKind.Object;
        to.Append(isObject ? '{' : '[');
        for (var i = 0; i < Fields.Count; i++)
        {
            NewLine(i > 0 ? to.Append(',') : to, depth + 1);
            if (isObject)
                Quote(to, Fields[i].Name).Append(':');
            Fields[i].Value.Write(to, depth + 1);
        }
        return NewLine(to, Fields.Count > 0 ? depth : null).Append(isObject ? '}' : ']');
    }

    static StringBuilder NewLine(StringBuilder to, int? depth) => depth is { } tabs ? to.Append('\n').Append('\t', tabs) : to;

    /// <summary>Escapes no more than it must: a save's head has little room.</summary>
    static StringBuilder Quote(StringBuilder to, string text)
    {
        to.Append('"');
        foreach (var letter in text)
            _ = letter switch
            {
                '"' or '\\' => to.Append('\\').Append(letter),
                '\n' => to.Append("\\n"),
                < ' ' => to.Append("\\u").Append(Convert.ToHexString([0, (byte)letter])),
                _ => to.Append(letter),
            };
        return to.Append('"');
    }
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
