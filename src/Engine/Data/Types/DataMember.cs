using System.Reflection;

namespace Engine;

/// <summary>One thing that content can set on a class.</summary>
sealed class DataMember
{
    DataMember(MemberInfo info)
    {
        Info = info;
        Type = info is FieldInfo field ? field.FieldType : ((PropertyInfo)info).PropertyType;
        Kind = DataKinds.Of(Type);
        // Content has one way to write names; the engine's own members differ only in their first letter.
        Name = info.DeclaringType!.Assembly == typeof(DataMember).Assembly
            ? char.ToLowerInvariant(info.Name[0]) + info.Name[1..]
            : info.Name;
    }

    public MemberInfo Info { get; }
    public string Name { get; }
    public Type Type { get; }
    public DataKind Kind { get; }

    /// <summary>False for what the constructor makes for good: it is filled, never replaced.</summary>
    public bool CanBeReplaced => Info is FieldInfo { IsInitOnly: false } or PropertyInfo { CanWrite: true };

    public object? Get(object owner) =>
        Info is FieldInfo field ? field.GetValue(owner) : ((PropertyInfo)Info).GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (Info is FieldInfo field)
            field.SetValue(owner, value);
        else
            ((PropertyInfo)Info).SetValue(owner, value);
    }

    /// <summary>Public fields and marked members, the base class's first.</summary>
    public static DataMember[] AllOf(Type type)
    {
        const BindingFlags Own =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var members = new List<DataMember>();
        for (var at = type; at != null && at != typeof(object); at = at.BaseType)
            members.InsertRange(0, at.GetMembers(Own).Where(IsData).Select(info => new DataMember(info)).Where(Holds));
        return [.. members];
    }

    static bool IsData(MemberInfo info) =>
        info is FieldInfo { IsPublic: true }
        || info is FieldInfo or PropertyInfo && info.IsDefined(typeof(DataAttribute));

    static bool Holds(DataMember member) =>
        member.Kind != DataKind.None
        && (member.CanBeReplaced
            || member.Kind is DataKind.Record or DataKind.Events or DataKind.List && !member.Type.IsArray);
}
