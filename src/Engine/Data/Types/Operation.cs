using System.Reflection;

namespace Engine;

/// <summary>What content may have an object do: call a public method, or set a public property or field.</summary>
sealed class Operation
{
    const string Setter = "set_";

    readonly MemberInfo member;

    public Operation(MemberInfo member)
    {
        this.member = member;
        Takes = member is MethodInfo method ? Array.ConvertAll(method.GetParameters(), taken => (taken.Name!, taken.ParameterType, (ICustomAttributeProvider)taken))
            : [("value", ((FieldInfo)member).FieldType, member)];
    }

    public string Name => NameOf(member);
    public (string Name, Type Type, ICustomAttributeProvider Marked)[] Takes { get; }

    /// <summary>
    /// The operation of that name; of several, the one that suits the written argument best, or without one what the event tells.
    /// </summary>
    public static Operation? Find(Type type, string name, Node with, Type[] given)
    {
        return Best(Methods(type, given)) ?? Best(Fields(type));

        Operation? Best(IEnumerable<MemberInfo> members) =>
            members.Where(member => NameOf(member) == name).Select(member => new Operation(member)).MaxBy(operation =>
                with.Exists ? operation.Takes is [var (_, needed, _)] ? Fit(needed, with.IsText ? with.Text() : "") : -1
                : operation.CanTake(given) ? 2
                : operation.Takes.Length == 0 ? 1
                : 0);
    }

    public static IEnumerable<string> NamesOf(Type type, Type[] given) =>
        Methods(type, given).Concat(Fields(type)).Select(NameOf).Distinct();

    public bool CanTake(Type[] given) =>
        Takes.Length == given.Length && Takes.Zip(given).All(pair => pair.First.Type.IsAssignableFrom(pair.Second));

    public void Run(object target, object?[] arguments)
    {
        if (member is MethodInfo method)
            Calls.Invoke(method, target, arguments);
        else
            ((FieldInfo)member).SetValue(target, arguments[0]);
    }

    static IEnumerable<MemberInfo> Methods(Type type, Type[] given) =>
        type.GetMethods(BindingFlags.Instance | BindingFlags.Public).Where(method =>
            !method.IsGenericMethod && method.DeclaringType != typeof(object)
            && (!method.IsSpecialName || method.Name.StartsWith(Setter, StringComparison.Ordinal))
            && (method.GetParameters().Length <= 1 || new Operation(method).CanTake(given)));

    static IEnumerable<MemberInfo> Fields(Type type) =>
        type.GetFields(BindingFlags.Instance | BindingFlags.Public)
            .Where(field => !field.IsInitOnly && DataKinds.Of(field.FieldType) != DataKind.None);

    /// <summary>What a list does begins with a capital, whether a property or a field stands behind it.</summary>
    static string NameOf(MemberInfo member) =>
        member is FieldInfo ? char.ToUpperInvariant(member.Name[0]) + member.Name[1..]
        : ((MethodInfo)member).IsSpecialName ? member.Name[Setter.Length..]
        : member.Name;

    /// <summary>Anything can be read as a text, and a whole number as any number: the narrower reading wins.</summary>
    static int Fit(Type needed, string text) =>
        needed == typeof(string) ? 1
        : needed == typeof(float) ? float.TryParse(text, out _) ? 2 : 0
        : needed == typeof(int) ? int.TryParse(text, out _) ? 3 : 0
        : needed == typeof(bool) ? bool.TryParse(text, out _) ? 3 : 0
        : needed.IsEnum ? Enum.IsDefined(needed, text) ? 3 : 0
        : text is "" or ['/' or '$', ..] || Content.Has(text) || Content.IsTemplate(text) ? 3
        : 0;
}
