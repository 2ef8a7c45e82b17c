using System.Text.Json;
using Game.Abilities;
using Tarnwick.Utils;

namespace Tarnwick.Saving;

/// <summary>
/// Puts the records of one save back into objects. The file comes from outside: it sets only marked members, and makes only
/// plain objects of the game that fit where they are put.
/// </summary>
/// <param name="find">The object behind a hash.</param>
public sealed class RecordLoader(Func<string, SceneObject?> find)
{
    const string Separators = " ,()";

    /// <summary>The manager and the effect both list a lasting effect, and both must get the same one back.</summary>
    readonly Dictionary<string, object> effectInstances = [];

    public T FromJSON<T>(T target, JSONObject record) where T : class
    {
        var info = TypeInfoCache.GetTypeInfo(target.GetType());
        if (record.Kind != JsonValueKind.Object)
            return target;
        foreach (var (name, saved) in record.Fields)
            if (info.Find(name) is { } member)
                Read(target, member, saved);
            else if (name == "enabled" && target is Component component && saved.Flag is { } isOn)
                component.enabled = isOn;
            else if (saved.Kind == JsonValueKind.Array)
                Log.Error($"UPDATE YOUR REFERENCE CACHE: {info.Name} has no {name}");
        return target;
    }

    /// <summary>
    /// The value that a text stands for. None for a text that is no value of the type; but flags and numbers fall back on false
    /// and 0.
    /// </summary>
    public object? String2Object(Type type, string text)
    {
        if (type == typeof(SceneObject))
            return find(text);
        if (type.IsAssignableTo(typeof(Component)) || type.IsInterface)
            return find(text).OrNone()?.Components.FirstOrDefault(type.IsInstanceOfType);
        if (type == typeof(Type))
            return TypeInfoCache.FindType(text);
        if (type.IsEnum)
            return Enum.TryParse(type, text, ignoreCase: true, out var choice) ? choice : null;
        return text == GameSaveExtensions.Nothing && !type.IsValueType ? null : StringParse.ToObject(text, Separators, type);
    }

    void Read(object target, MemberInfoInfo member, JSONObject saved)
    {
        switch (saved.Kind)
        {
            case JsonValueKind.Object when IsPlain(member.Type):
                if (member.GetValue(target) is null && member.IsField && !member.Type.IsAbstract)
                    member.SetValue(target, Activator.CreateInstance(member.Type, nonPublic: true));
                if (member.GetValue(target) is { } nested)
                    FromJSON(nested, saved);
                break;
            case JsonValueKind.Array when ReadCollection(member.GetValue(target), saved, member.Type) is { } collection:
                member.SetValue(target, collection);
                break;
            case JsonValueKind.String or JsonValueKind.True or JsonValueKind.False:
                var value = String2Object(member.Type, saved.Text) ?? (member.MayBeNone ? null : Fallback(member.Type));
                if (value != null || member.MayBeNone)
                    member.SetValue(target, value);
                break;
        }
    }

    static object? Fallback(Type type) => type == typeof(string) ? "" : type == typeof(IntVector2) ? IntVector2.zero : null;

    object? ReadElement(object? old, JSONObject saved, Type type) => saved.Kind switch
    {
        JsonValueKind.String => String2Object(type, saved.Text) ?? (type.IsValueType ? Activator.CreateInstance(type) : null),
        JsonValueKind.Array => ReadCollection(old, saved, type),
        JsonValueKind.Object => ReadRecord(old, saved, Fitting(saved.GetFieldAsString("TYPE"), type)),
        _ => null,
    };

    object ReadRecord(object? old, JSONObject saved, Type type)
    {
        if (!type.IsAssignableTo(typeof(EffectInstance)) || saved.GetFieldAsString("hash") is not { Length: > 0 } hash)
            return FromJSON(old?.GetType() == type ? old : Activator.CreateInstance(type, nonPublic: true)!, saved);
        if (effectInstances.TryGetValue(hash, out var known) && known.GetType() == type)
            return known;
        return FromJSON(effectInstances[hash] = Activator.CreateInstance(type, nonPublic: true)!, saved);
    }

    /// <exception cref="FormatException">The file asks for something that no save holds.</exception>
    static Type Fitting(string name, Type declared) =>
        (TypeInfoCache.GetTypeInfo(declared).Name == name ? declared : TypeInfoCache.FindType(name)) is { IsAbstract: false } type
        && IsPlain(type) && type.IsAssignableTo(declared) && TypeInfoCache.GetTypeInfo(type).members.Length > 0
            ? type
            : throw new FormatException($"A '{name}' can't stand in a list of {declared.Name}.");

    static bool IsPlain(Type type) => type.IsClass && !type.IsAssignableTo(typeof(EngineObject))
        && !type.IsAssignableTo(typeof(IEnumerable)) && type != typeof(Type);

    /// <summary>A new array, list or map; none for any other type.</summary>
    object? ReadCollection(object? old, JSONObject saved, Type type)
    {
        var shape = type.IsGenericType ? type.GetGenericTypeDefinition() : null;
        return type.IsSZArray ? ReadArray(old as IList, saved, type.GetElementType()!)
            : shape == typeof(List<>) ? Activator.CreateInstance(type, ReadArray(old as IList, saved, type.GenericTypeArguments[0]))
            : shape == typeof(Dictionary<,>) ? ReadMap(saved, type)
            : null;
    }

    Array ReadArray(IList? old, JSONObject saved, Type element)
    {
        var array = Array.CreateInstance(element, saved.Fields.Count);
        for (var i = 0; i < array.Length; i++)
            array.SetValue(ReadElement(i < old?.Count ? old[i] : null, saved.Fields[i].Value, element), i);
        return array;
    }

    IDictionary ReadMap(JSONObject saved, Type type)
    {
        var map = (IDictionary)Activator.CreateInstance(type)!;
        foreach (var (_, entry) in saved.Fields)
            if (entry.Fields is [var (_, key), var (_, value)] && String2Object(type.GenericTypeArguments[0], key.Text) is { } found)
                map[found] = ReadElement(null, value, type.GenericTypeArguments[1]);
        return map;
    }
}
