using System.Collections.Concurrent;
using System.ComponentModel;
using System.Reflection;

namespace Engine;

/// <summary>How content writes a value, and how a copy of an object takes it over.</summary>
enum DataKind
{
    /// <summary>Not from content: delegates, maps, what play works out. It starts as constructed.</summary>
    None,

    /// <summary>A number, a text, a vector: taken as it is.</summary>
    Plain,

    /// <summary>An object or a component, by path, id or address.</summary>
    Reference,

    /// <summary>Described by a file of its own, and shared.</summary>
    Asset,

    List,
    Events,

    /// <summary>A small class of fields that belongs to whoever holds it.</summary>
    Record,
}

static class DataKinds
{
    static readonly ConcurrentDictionary<Type, DataKind> known = [];

    public static DataKind Of(Type type) => known.GetOrAdd(type, Find);

    static DataKind Find(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type.IsPrimitive || type.IsEnum || type == typeof(string) || IsVector(type) || HasText(type))
            return DataKind.Plain;
        if (typeof(EngineObject).IsAssignableFrom(type))
            return DataKind.Reference;
        if (IsAsset(type))
            return DataKind.Asset;
        if (typeof(IEventList).IsAssignableFrom(type))
            return DataKind.Events;
        if (ElementOf(type) is { } element)
            return Of(element) is DataKind.None or DataKind.List ? DataKind.None : DataKind.List;
        return IsRecord(type) ? DataKind.Record : DataKind.None;
    }

    /// <summary>What a list or an array holds.</summary>
    public static Type? ElementOf(Type type) =>
        type.IsSZArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0]
        : null;

    /// <summary>What a message calls a value of this type.</summary>
    public static string Describe(Type type) => Type.GetTypeCode(type) switch
    {
        _ when type.IsEnum => $"a {type.Name}",
        TypeCode.Boolean => "true or false",
        TypeCode.String => "a text",
        TypeCode.Single or TypeCode.Double => "a number",
        TypeCode.Object => $"a {type.Name}",
        _ => "a whole number",
    };

    public static bool IsAsset(Type type) =>
        Array.Exists(type.GetInterfaces(), i => i.IsGenericType && i.GetGenericTypeDefinition() == typeof(IAsset<>));

    static bool IsVector(Type type) =>
        type == typeof(Colour) || type.IsValueType && type.Namespace == typeof(Vector3).Namespace;

    static bool HasText(Type type) => type.GetCustomAttribute<TypeConverterAttribute>() != null;

    static bool IsRecord(Type type) =>
        type.Namespace?.StartsWith("System", StringComparison.Ordinal) != true
        && !type.IsAbstract && !typeof(Delegate).IsAssignableFrom(type) && !typeof(IEnumerable).IsAssignableFrom(type)
        && (type.IsValueType || type.GetConstructor(Any, []) != null);

    const BindingFlags Any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
}
