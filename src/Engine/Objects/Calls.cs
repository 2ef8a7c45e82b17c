using System.Reflection;

namespace Engine;

/// <summary>Calls of one name, for messages and for clip events: the method may take the argument or do without it.</summary>
sealed class Calls(string name)
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Dictionary<string, Calls> byName = [];

    readonly Dictionary<nint, (MethodInfo Method, Type? Parameter)[]> byType = [];

    public static Calls Named(string name) => byName.TryGetValue(name, out var known) ? known : byName[name] = new(name);

    /// <summary>What goes wrong in there is logged, and costs no other receiver its call.</summary>
    public static void Invoke(MethodInfo method, object target, object?[] arguments)
    {
        try
        {
            method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, null);
        }
        catch (Exception exception)
        {
            Log.Error($"{target.GetType().Name}.{method.Name} on {target}", exception);
        }
    }

    public bool IsTakenBy(object target) => Find(target.GetType()).Length > 0;

    /// <summary>False when the target has no such method. The argument is made for the type that the method takes.</summary>
    public bool Try(object target, Func<Type, object?> argument)
    {
        if (Find(target.GetType()) is not [var first, ..] methods)
            return false;
        var (method, parameter) = methods.Length == 1 ? first : Choose(methods, argument);
        Invoke(method, target, parameter is null ? [] : [argument(parameter)]);
        return true;
    }

    /// <summary>A clip's event has something for every type, so the one that was written comes first.</summary>
    static (MethodInfo, Type?) Choose((MethodInfo, Type? Parameter)[] methods, Func<Type, object?> argument) =>
        methods.MinBy(method => method.Parameter is not { } type ? 1
            : argument(type) is var given && !type.IsInstanceOfType(given) ? 3
            : given is "" or 0 or 0f ? 2
            : 0);

    (MethodInfo Method, Type? Parameter)[] Find(Type type) =>
        byType.TryGetValue(type.TypeHandle.Value, out var known) ? known : byType[type.TypeHandle.Value] = [.. Search(type)];

    IEnumerable<(MethodInfo, Type?)> Search(Type type)
    {
        for (var at = type; at is not null; at = at.BaseType)
            foreach (var method in at.GetMethods(Own))
                if (method.Name == name && method.GetParameters() is { Length: <= 1 } parameters)
                    yield return (method, parameters.FirstOrDefault()?.ParameterType);
    }
}
