/*
 * Looks up by reflection what content may call on a type; Find and NamesOf share one filter and
 * one naming rule, so a listed name can also be found.
 */
using System.Reflection;

namespace Engine;

/// <summary>What content may call: public methods that take at most one thing, and setting public properties.</summary>
static class Operations
{
    const string Setter = "set_";

    public static MethodInfo? Find(Type type, string name) =>
        All(type).FirstOrDefault(method => NameOf(method) == name);

    public static IEnumerable<string> NamesOf(Type type) => All(type).Select(NameOf).Distinct();

    static IEnumerable<MethodInfo> All(Type type) =>
        type.GetMethods(BindingFlags.Instance | BindingFlags.Public).Where(method =>
            method.GetParameters().Length <= 1 && !method.IsGenericMethod && method.DeclaringType != typeof(object)
            && (!method.IsSpecialName || method.Name.StartsWith(Setter, StringComparison.Ordinal)));

    /// <summary>
    /// The filter in All lets through no special name but setters, so cutting four characters is
    /// enough: "set_Speed" becomes "Speed".
    /// </summary>
    static string NameOf(MethodInfo method) => method.IsSpecialName ? method.Name[Setter.Length..] : method.Name;
}
