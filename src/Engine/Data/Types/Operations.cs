using System.Reflection;

namespace Engine;

/// <summary>What content may call: public methods that take at most one thing, and setting public properties.</summary>
static class Operations
{
    const string Setter = "set_";

    /// <summary>Of several with that name, the one that suits the written argument best, or without one the event's own.</summary>
    public static MethodInfo? Find(Type type, string name, Node with, Type[] given) =>
        All(type).Where(method => NameOf(method) == name).MaxBy(method =>
            method.GetParameters() is not [{ ParameterType: var needed }] ? with.Exists ? -1 : 1
            : with.Exists ? Fit(needed, with.IsText ? with.Text() : "")
            : given is [var own] && needed.IsAssignableFrom(own) ? 2
            : 0);

    public static IEnumerable<string> NamesOf(Type type) => All(type).Select(NameOf).Distinct();

    /// <summary>Anything can be read as a text, and a whole number as any number: the narrower reading wins.</summary>
    static int Fit(Type needed, string text) =>
        needed == typeof(string) ? 1
        : needed == typeof(float) ? float.TryParse(text, out _) ? 2 : 0
        : needed == typeof(int) ? int.TryParse(text, out _) ? 3 : 0
        : needed == typeof(bool) ? bool.TryParse(text, out _) ? 3 : 0
        : needed.IsEnum ? Enum.IsDefined(needed, text) ? 3 : 0
        : text is "" or ['/' or '$', ..] || Content.Has(text) || Content.IsTemplate(text) ? 3
        : 0;

    static IEnumerable<MethodInfo> All(Type type) =>
        type.GetMethods(BindingFlags.Instance | BindingFlags.Public).Where(method =>
            method.GetParameters().Length <= 1 && !method.IsGenericMethod && method.DeclaringType != typeof(object)
            && (!method.IsSpecialName || method.Name.StartsWith(Setter, StringComparison.Ordinal)));

    static string NameOf(MethodInfo method) => method.IsSpecialName ? method.Name[Setter.Length..] : method.Name;
}
