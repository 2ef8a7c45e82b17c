using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;

/// <summary>Fills the records of the design tables. What is wrong is noted with its place; the rest is still read.</summary>
static class RecordReader
{
    static readonly MethodInfo readEnum = typeof(Node).GetMethod(nameof(Node.Enum), Type.EmptyTypes)!;

    public static object Read(Node node, Type type)
    {
        if (type == typeof(string))
            return node.Text();
        if (type == typeof(int))
            return node.Int();
        if (type == typeof(long))
            return (long)node.Int();
        if (type == typeof(float))
            return node.Float();
        if (type == typeof(bool))
            return node.Bool();
        if (type == typeof(DateTime))
            return Date(node);
        if (type.IsEnum)
            return readEnum.MakeGenericMethod(type).Invoke(node, null)!;
        return type.IsGenericType ? Collection(node, type) : Record(node, type);
    }

    static object Collection(Node node, Type type)
    {
        var held = type.GetGenericArguments()[^1];
        var all = Activator.CreateInstance(type)!;
        if (all is IDictionary map)
            foreach (var (key, value) in node.Entries)
                map[key] = Read(value, held);
        else
            foreach (var item in node.Items)
                ((IList)all).Add(Read(item, held));
        return all;
    }

    static object Record(Node node, Type type)
    {
        var record = type.GetConstructor([]) != null
            ? Activator.CreateInstance(type)!
            : RuntimeHelpers.GetUninitializedObject(type);
        if (node.Exists && !node.IsMap)
            node.Problem($"{node.Name} must be a map, with {string.Join(", ", type.GetFields().Select(f => f.Name))}");
        else
            foreach (var field in type.GetFields())
                if (node[field.Name] is { Exists: true } value)
                    field.SetValue(record, Read(value, Nullable.GetUnderlyingType(field.FieldType) ?? field.FieldType));
        return record;
    }

    static DateTime Date(Node node)
    {
        const DateTimeStyles Universal = DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal;
        if (DateTime.TryParse(node.Text(), CultureInfo.InvariantCulture, Universal, out var date))
            return date;
        node.Problem($"{node.Name} must be a date such as 2025-03-31, not '{node.Text()}'");
        return DateTime.UnixEpoch;
    }
}
