using System.Reflection;

namespace Engine;

/// <summary>What content may call: public methods that take one thing or nothing, and public properties, which it sets.</summary>
static class Operations
{
    public static MethodInfo? Find(Type type, string name) => All(type).FirstOrDefault(method => NameOf(method) == name);

    public static IEnumerable<string> NamesOf(Type type) => All(type).Select(NameOf).Distinct();

    static IEnumerable<MethodInfo> All(Type type) =>
        type.GetMethods(BindingFlags.Instance | BindingFlags.Public).Where(method =>
            method.GetParameters().Length <= 1 && !method.IsGenericMethod && method.DeclaringType != typeof(object)
            && (!method.IsSpecialName || method.Name.StartsWith("set_", StringComparison.Ordinal)));

    static string NameOf(MethodInfo method) => method.IsSpecialName ? method.Name[4..] : method.Name;
}
