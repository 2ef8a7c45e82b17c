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
    public static MemberInfo? GetMemberInfo(this object? target, string name, MemberTypes kinds = MemberTypes.All)
    {
        for (var type = target?.GetType(); type != null; type = type.BaseType)
            if ((Of(MemberTypes.Field, () => type.GetField(name, All))
                ?? Of(MemberTypes.Property, () => type.GetProperty(name, All))
                ?? Of(MemberTypes.Method, () => type.GetMethod(name, All))) is { } member)
                return member;
        return null;

        MemberInfo? Of(MemberTypes kind, Func<MemberInfo?> find) => kinds.HasFlag(kind) ? find() : null;
    }

    /// <summary>The members of the object's class and of each class above it, as far as they pass.</summary>
    /// <param name="scope">What each class tells; its own members of any access, when not given.</param>
    public static List<MemberInfo> GetMembers(this object target, Func<MemberInfo, bool>? test = null,
        BindingFlags scope = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
    {
        var found = new List<MemberInfo>();
        for (var type = target.GetType(); type != null && type != typeof(object); type = type.BaseType)
            found.AddRange(type.GetMembers(scope).Where(member => test?.Invoke(member) != false));
        return found;
    }

    /// <summary>What a field or property holds; none for other members.</summary>
    public static Type? GetReturnType(this MemberInfo? member) => member switch
    {
        FieldInfo field => field.FieldType,
        PropertyInfo property => property.PropertyType,
        _ => null,
    };

    /// <summary>The classes derived from this one; with all modules also those of others, and the class itself.</summary>
    public static List<Type> FindSubClassesOf<T>(bool allModules) => allModules
        ? [.. AppDomain.CurrentDomain.GetAssemblies().SelectMany(module => module.GetTypes())
            .Where(type => type.IsAssignableTo(typeof(T)))]
        : [.. typeof(T).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(T)))];

    public static bool IsOverride(this MethodInfo method) => method.GetBaseDefinition().DeclaringType != method.DeclaringType;

    /// <summary>The fields of components that hold one of these values, by itself or in a list.</summary>
    /// <param name="objects">Where to look; on all active objects, when not given.</param>
    public static List<ReflectionResult> FindAllReferences(IReadOnlyList<object> values,
        IEnumerable<SceneObject>? objects = null) =>
        [.. from owner in objects ?? Scenes.All<Transform>().Select(transform => transform.Object)
            from component in owner.Components
            where component.GetType() != typeof(Transform) && component.GetType() != typeof(GridObject)
            from field in component.GetType().GetFields(All)
            where field.IsPublic || field.IsDefined(typeof(DataAttribute))
            let held = field.GetValue(component)
            where values.Any(value => value == held || held is IList list && list.Contains(value))
            select new ReflectionResult(owner.Path(), owner, component, field)];
}

/// <summary>Where something is referred to.</summary>
public sealed record ReflectionResult(string path, SceneObject go, Component component, FieldInfo field);
