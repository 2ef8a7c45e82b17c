using System.Text.Json;
using Tarnwick.Utils;

namespace Tarnwick.Saving;

/// <summary>Turns objects into the records of a save.</summary>
public static class GameSaveExtensions
{
    /// <summary>Stands for no value, and for what has been destroyed.</summary>
    public const string Nothing = "NULL";

    /// <summary>The record of a value: a list for a sequence, else the marked members; none when there are none.</summary>
    public static JSONObject? ToJSON(this object value)
    {
        if (value is JSONObject made)
            return made;
        if (value is IDictionary map)
            return ToList(Entries(map));
        if (value is IEnumerable sequence)
            return ToList(sequence);
        var info = TypeInfoCache.GetTypeInfo(value as Type ?? value.GetType());
        if (value is not Type && info.members.Length == 0)
            return null;

        var record = new JSONObject();
        record.AddFieldIfField("TYPE", info.Name);
        if (value is Component component)
            record.AddFieldIfField("enabled", JSONObject.Of(component.enabled));
        if (value is not Type)
            foreach (var member in info.members)
                record.AddObject(member.name, member.GetValue(value));
        return record;
    }

    /// <summary>Adds the record of an object under a name; nothing for an object of which nothing is saved.</summary>
    public static void AddObject(this JSONObject record, string name, object? value)
    {
        if (TextOf(value) is { } text)
            record.AddFieldIfField(name, text);
        else if (value!.ToJSON() is { } nested)
            record.AddFieldIfField(name, nested);
    }

    /// <summary>Whether a save has an entry for the object.</summary>
    public static bool WillBeSerialized(this SceneObject thing) => thing.Components.Any(IsSaved);

    /// <summary>Whether the component alone is a reason for its object to have an entry.</summary>
    public static bool IsSaved(this Component component) =>
        TypeInfoCache.GetTypeInfo(component.GetType()) is var info && (info.isGameSave || info.members.Length > 0)
        && component is not GridObject { saveGridObject: false } && (info.isGameSavePrefab || !component.Object.IsTemplate);

    /// <summary>What was saved of a component in the level.</summary>
    /// <param name="objectName">That of the component, when not given.</param>
    public static JSONObject? GetStaticComponent(this JSONObject? save, string componentName, string objectName = "") =>
        save?["LEVELDATA"]?.FindElementWithFieldnameAndValue("NAME", objectName == "" ? componentName : objectName)
            ?.FindElementWithFieldnameAndValue("TYPE", componentName);

    /// <summary>None for what needs a record or a list.</summary>
    static string? TextOf(object? value) => value switch
    {
        _ when !value.Alive() => Nothing,
        string text => text,
        EngineObject thing => HashConversion.Object2Hash(thing),
        Type type => TypeInfoCache.GetTypeInfo(type).Name,
        Vector2 v => $"({v.X:F2}, {v.Y:F2})",
        Vector3 v => $"({v.X:F2}, {v.Y:F2}, {v.Z:F2})",
        Vector4 v => $"({v.X:F2}, {v.Y:F2}, {v.Z:F2}, {v.W:F2})",
        Quaternion q => $"({q.X:F5}, {q.Y:F5}, {q.Z:F5}, {q.W:F5})",
        ValueType => value.ToString(),
        _ => null,
    };

    static JSONObject ToList(IEnumerable elements)
    {
        var list = new JSONObject(JsonValueKind.Array);
        foreach (var element in elements)
            list.AddObject("", element);
        return list;
    }

    static IEnumerable<JSONObject> Entries(IDictionary map)
    {
        foreach (DictionaryEntry entry in map)
        {
            var pair = new JSONObject();
            pair.AddObject("Key", entry.Key);
            pair.AddObject("Value", entry.Value);
            yield return pair;
        }
    }
}
