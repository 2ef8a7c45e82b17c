using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

/// <summary>
/// Reads and writes the records that the game exchanges with its backend. Keys are the names of public fields, in
/// their order, then those of public properties; they are read without regard to case, unknown ones are ignored.
/// </summary>
public static class Json
{
    static readonly JsonSerializerOptions Compact = Options(ignoreCase: true);
    static readonly JsonSerializerOptions Indented = new(Compact) { WriteIndented = true };

    public static string Write<T>(T value, bool indented = false) =>
        JsonSerializer.Serialize(value, indented ? Indented : Compact);

    /// <summary>Fails with a <see cref="JsonException"/> that says where, also when the text holds only "null".</summary>
    public static T Read<T>(string text) =>
        JsonSerializer.Deserialize<T>(text, Compact) ?? throw new JsonException("The document is empty.");

    /// <summary>The record that a text holds; none for an empty text and for "null".</summary>
    public static T? ReadOrNone<T>(string text) where T : class =>
        text.Length == 0 ? null : JsonSerializer.Deserialize<T>(text, Compact);

    static JsonSerializerOptions Options(bool ignoreCase)
    {
        var options = new JsonSerializerOptions
        {
            IncludeFields = true,
            PropertyNameCaseInsensitive = ignoreCase,
            NumberHandling = JsonNumberHandling.AllowReadingFromString,
            Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
            TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { FieldsFirst } },
            Converters = { new JsonStringEnumConverter() },
        };
        if (ignoreCase)
            options.Converters.Add(new SameNameInTwoCases());
        return options;
    }

    static void FieldsFirst(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object)
            return;
        var sorted = type.Properties.OrderBy(member => member.AttributeProvider is PropertyInfo).ToList();
        type.Properties.Clear();
        foreach (var member in sorted)
        {
            // Plain reflection: compiled access to each of our 300 fields costs more than all the reading of a start.
            if (member.AttributeProvider is FieldInfo field)
            {
                member.Get = field.GetValue;
                // A backend may say null for an empty list or text; ours are never null.
                member.Set = (record, value) =>
                {
                    if (value != null)
                        field.SetValue(record, value);
                };
            }
            type.Properties.Add(member);
        }
    }

    /// <summary>A record with both "level" and "Level" can only be read by the exact names.</summary>
    sealed class SameNameInTwoCases : JsonConverterFactory
    {
        static readonly JsonSerializerOptions Exact = Options(ignoreCase: false);

        public override bool CanConvert(Type type) =>
            type.IsClass && type.Namespace?.StartsWith("System", StringComparison.Ordinal) != true &&
            type.GetMembers(BindingFlags.Public | BindingFlags.Instance)
                .Where(member => member is FieldInfo or PropertyInfo)
                .GroupBy(member => member.Name, StringComparer.OrdinalIgnoreCase).Any(names => names.Count() > 1);

        public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
            (JsonConverter)Activator.CreateInstance(typeof(Converter<>).MakeGenericType(type))!;

        sealed class Converter<T> : JsonConverter<T>
        {
            public override T? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
                JsonSerializer.Deserialize<T>(ref reader, Exact);

            public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
                JsonSerializer.Serialize(writer, value, Exact);
        }
    }
}
