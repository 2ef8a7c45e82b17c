using System.Reflection;

namespace Tarnwick.Reflection;

/// <summary>Members of any object by name, for saves, placeholders in texts and developers' commands.</summary>
public static class ReflectionExtensions
{
    /// <summary>Every member a class sees: its own of any access, and what its bases don't keep private.</summary>
    public const BindingFlags All = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public
        | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy | BindingFlags.IgnoreCase;

    static readonly Dictionary<(Type, string), MemberInfo?> members = [];

    /// <summary>The value of the field or property of that name, in any letter case; none for other members.</summary>
    public static object? GetMemberValue(this object target, string name)
    {
        var key = (target.GetType(), name);
        if (!members.TryGetValue(key, out var member))
            members[key] = member = key.Item1.GetMember(name, All).FirstOrDefault();
        return member switch
        {
            FieldInfo field => field.GetValue(target),
            PropertyInfo property => property.GetValue(target, BindingFlags.DoNotWrapExceptions, null, null, null),
            _ => null,
        };
    }

    /// <summary>Writes the field or property of exactly that name; false when there is none to write.</summary>
    public static bool SetMemberValue(this object? target, string name, object? value)
    {
        switch (target?.GetType().GetMember(name, All & ~BindingFlags.IgnoreCase).FirstOrDefault())
        {
            case FieldInfo field:
                field.SetValue(target, value);
                return true;
            case PropertyInfo { CanWrite: true } property:
                property.SetValue(target, value, BindingFlags.DoNotWrapExceptions, null, null, null);
                return true;
            default:
                return false;
        }
    }

    /// <summary>The field, property or method of that name, also a private one of a base class.</summary>
    public static MemberInfo? GetMemberInfo(this object? target, string name)
    {
        for (var type = target?.GetType(); type != null; type = type.BaseType)
            if ((type.GetField(name, All) ?? type.GetProperty(name, All) ?? (MemberInfo?)type.GetMethod(name, All))
                is { } member)
                return member;
        return null;
    }

    /// <summary>What a field or property holds; none for other members.</summary>
    public static Type? GetReturnType(this MemberInfo? member) => member switch
    {
        FieldInfo field => field.FieldType,
        PropertyInfo property => property.PropertyType,
        _ => null,
    };
}
