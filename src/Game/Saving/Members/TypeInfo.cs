using System.Reflection;
using Tarnwick.Reflection;

namespace Tarnwick.Saving;

/// <summary>What saves keep of a class. Writer and reader both go by it, so a file reaches nothing else.</summary>
public sealed class TypeInfo
{
    const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic
        | BindingFlags.DeclaredOnly;

    readonly Dictionary<string, MemberInfoInfo> byName = [];

    internal TypeInfo(Type type)
    {
        Name = NameOf(type);
        isGameSave = type.IsDefined(typeof(GameSaveAttribute), inherit: true);
        isGameSavePrefab = type.IsDefined(typeof(GameSavePrefabAttribute), inherit: true);
        var lineage = new List<Type>();
        for (var at = type; at != null; at = at.BaseType)
            lineage.Add(at);
        var declared = lineage.SelectMany(at => at.GetProperties(Declared))
            .Concat<MemberInfo>(lineage.SelectMany(at => at.GetFields(Declared)));
        members = [.. declared.Where(member => IsSavedIn(type, member)).Select(member => new MemberInfoInfo(member))
            .Where(member => byName.TryAdd(member.name, member))];
    }

    /// <summary>The name of the class, as a record's "TYPE" gives it.</summary>
    public string Name { get; }

    /// <summary>
    /// The members that are saved: properties before fields, and in each group the class's own before its bases'.
    /// </summary>
    public MemberInfoInfo[] members { get; }

    public bool isGameSave { get; }
    public bool isGameSavePrefab { get; }

    public MemberInfoInfo? Find(string name) => byName.GetValueOrDefault(name);

    internal static string NameOf(Type type) => type.IsConstructedGenericType
        ? $"{NameOf(type.GetGenericTypeDefinition())}[{string.Join(',', type.GenericTypeArguments.Select(NameOf))}]"
        : (type.FullName ?? type.Name).Replace('+', '.');

    static bool IsSavedIn(Type type, MemberInfo member) => member.GetCustomAttribute<GameSaveAttribute>() is { } mark
        && (member.DeclaringType == type || !mark.OwnTypeOnly && !IsPrivate(member));

    static bool IsPrivate(MemberInfo member) => member is FieldInfo { IsPrivate: true }
        || member is PropertyInfo property && Array.TrueForAll(property.GetAccessors(nonPublic: true), way => way.IsPrivate);
}

/// <summary>One saved field or property.</summary>
public sealed class MemberInfoInfo(MemberInfo member)
{
    bool? mayBeNone;

    public string name { get; } = member.Name;
    public Type Type { get; } = member.GetReturnType()!;
    public bool IsField => member is FieldInfo;

    /// <summary>The member may be none; otherwise the code counts on a value there, and no file may take it away.</summary>
    public bool MayBeNone => mayBeNone ??= (member is FieldInfo declared
        ? new NullabilityInfoContext().Create(declared)
        : new NullabilityInfoContext().Create((PropertyInfo)member)).ReadState != NullabilityState.NotNull;

    public object? GetValue(object owner) =>
        member is FieldInfo field ? field.GetValue(owner) : ((PropertyInfo)member).GetValue(owner);

    /// <summary>A property without a setter keeps its value.</summary>
    public void SetValue(object owner, object? value)
    {
        if (member is FieldInfo field)
            field.SetValue(owner, value);
        else if (member is PropertyInfo { CanWrite: true } property)
            property.SetValue(owner, value, BindingFlags.DoNotWrapExceptions, null, null, null);
    }
}

public static class TypeInfoCache
{
    static readonly Dictionary<Type, TypeInfo> known = [];

    static readonly Lazy<ILookup<string, Type>> gamesOwn = new(() =>
        Classes.Modules.Where(module => module != typeof(Component).Assembly).SelectMany(module => module.GetTypes())
            .Where(type => !type.ContainsGenericParameters).ToLookup(TypeInfo.NameOf));

    public static TypeInfo GetTypeInfo(Type type) => known.TryGetValue(type, out var info) ? info : known[type] = new(type);

    /// <summary>The type of a name that comes from a file: none of the engine's or the system's answers to it.</summary>
    public static Type? FindType(string name) => gamesOwn.Value[name].FirstOrDefault();
}
