using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>What content can set on a class, found once: how to make one, and how to copy its data to another.</summary>
sealed class TypePlan
{
    static readonly ConcurrentDictionary<Type, TypePlan> plans = [];

    readonly Type type;
    readonly FieldInfo[] fields;

    TypePlan(Type type)
    {
        this.type = type;
        fields = type.GetFields(BindingFlags.Instance | BindingFlags.Public);
    }

    public static TypePlan Of(Type type) => plans.GetOrAdd(type, static type => new TypePlan(type));

    public object Create() => Activator.CreateInstance(type, nonPublic: true)!;

    public void Copy(object from, object to, Dictionary<EngineObject, EngineObject> twins)
    {
        foreach (var field in fields)
            if (field.GetValue(from) is EngineObject reference)
                field.SetValue(to, twins.GetValueOrDefault(reference, reference));
            else if (!typeof(Delegate).IsAssignableFrom(field.FieldType) && !field.IsInitOnly)
                field.SetValue(to, field.GetValue(from));
    }
}
