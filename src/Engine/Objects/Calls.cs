using System.Reflection;

namespace Engine;

/// <summary>Calls by name, for messages and for clip events: the method may take the argument or do without it.</summary>
static class Calls
{
    static readonly Dictionary<(Type, string), MethodInfo?> methods = [];

    /// <summary>False when the target has no such method.</summary>
    public static bool TryCall(object target, string name, object? argument) => TryCall(target, name, _ => argument);

    /// <summary>The argument is made for the type that the method takes.</summary>
    public static bool TryCall(object target, string name, Func<Type, object?> argument)
    {
        if (Find(target.GetType(), name) is not { } method)
            return false;
        try
        {
            method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, [.. method.GetParameters().Select(parameter => argument(parameter.ParameterType))], null);
        }
        catch (Exception exception)
        {
            Log.Error($"{target.GetType().Name}.{name} on {target}", exception);
        }
        return true;
    }

    static MethodInfo? Find(Type type, string name)
    {
        if (methods.TryGetValue((type, name), out var known))
            return known;
        MethodInfo? method = null;
        for (var at = type; at is not null && method is null; at = at.BaseType)
            method = at.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .FirstOrDefault(candidate => candidate.Name == name && candidate.GetParameters().Length <= 1);
        return methods[(type, name)] = method;
    }
}
