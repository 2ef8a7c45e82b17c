using System.Reflection;

namespace Engine;

/// <summary>Calls of one name, for messages and for clip events: the method may take the argument or do without it.</summary>
sealed class Calls(string name)
{
    static readonly Dictionary<string, Calls> byName = [];

    readonly Dictionary<nint, (MethodInfo? Method, Type? Parameter)> byType = [];

    public static Calls Named(string name) => byName.TryGetValue(name, out var known) ? known : byName[name] = new(name);

    public bool IsTakenBy(object target) => Find(target.GetType()).Method is not null;

    /// <summary>False when the target has no such method. The argument is made for the type that the method takes.</summary>
    public bool Try(object target, Func<Type, object?> argument)
    {
        if (Find(target.GetType()) is not ({ } method, var parameter))
            return false;
        try
        {
            method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, parameter is null ? [] : [argument(parameter)], null);
        }
        catch (Exception exception)
        {
            Log.Error($"{target.GetType().Name}.{name} on {target}", exception);
        }
        return true;
    }

    (MethodInfo? Method, Type? Parameter) Find(Type type) =>
        byType.TryGetValue(type.TypeHandle.Value, out var known) ? known : byType[type.TypeHandle.Value] = Search(type);

    (MethodInfo?, Type?) Search(Type type)
    {
        MethodInfo? method = null;
        for (var at = type; at is not null && method is null; at = at.BaseType)
            method = at.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .FirstOrDefault(candidate => candidate.Name == name && candidate.GetParameters().Length <= 1);
        return (method, method?.GetParameters().FirstOrDefault()?.ParameterType);
    }
}
