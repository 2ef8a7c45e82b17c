using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Tarnwick.Reflection;

namespace QUON.Utils;

/// <summary>Reads records of several classes where the document itself tells which.</summary>
public abstract class JsonCreationConverter<T> : JsonConverter<T> where T : class
{
    /// <summary>An empty record of the class that the document asks for.</summary>
    protected abstract T Create(Type type, JsonObject document);

    public override bool CanConvert(Type typeToConvert) => typeToConvert.IsAssignableTo(typeof(T));

    public override T Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        var document = JsonNode.Parse(ref reader)!.AsObject();
        var record = Create(typeToConvert, document);
        foreach (var (name, value) in document)
            if (record.GetMemberInfo(name) is { } member && member.GetReturnType() is { } type)
                record.SetMemberValue(member.Name, value.Deserialize(type, options));
        return record;
    }

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
        throw new NotSupportedException("Only for reading.");
}
