/*
 * Writes stored values into the members of one component, which is found on an object by its class
 * name. ComponentSettings.SetData looks up each pair's member, and Data.GetData picks the slot
 * that fits the member's type. Data.SetData goes the other way and puts a value into its slot. A
 * pair that fails is logged, and those after it are still applied.
 */
using System.Reflection;
using Tarnwick.Reflection;

/// <summary>Values for the members of one component, for copies that differ a little from their template.</summary>
public sealed class ComponentSettings
{
    /// <summary>The component's class.</summary>
    public string componentName = "-none-";
    public List<FieldDataPair> properties = [];

    public void SetData(SceneObject target)
    {
        if (target.GetAll(componentName).FirstOrDefault().OrNone() is not { } component)
            return;
        // A field goes before a property of the same name. Only public ones are found, and a name
        // that matches neither is skipped without a log.
        foreach (var pair in properties)
            if ((component.GetType().GetField(pair.fieldName) ?? (MemberInfo?)component.GetType().GetProperty(pair.fieldName))
                is { } member)
                Set(component, member, pair.data);
    }

    static void Set(Component component, MemberInfo member, Data data)
    {
        // Declared outside the try so that the log can show it; it is still null there if GetData
        // itself failed.
        object? value = null;
        try
        {
            value = data.GetData(member.GetReturnType()!);
            component.SetMemberValue(member.Name, value);
        }
        catch (Exception exception)
        {
            Log.Error($"Could not parse data: {value} {exception.Message} ({member.Name} on {component})");
        }
    }
}

/// <summary>A member's name and its value.</summary>
public sealed class FieldDataPair
{
    public string fieldName = "-none-";
    public Data data = new();
}

/// <summary>One value, in the place for its kind.</summary>
public sealed class Data
{
    /// <summary>An object, also for a member that wants a component of it.</summary>
    public EngineObject? objectData;
    public string stringData = "";
    public int intData;
    public float floatData;

    /// <summary>The member of the enumeration as its number.</summary>
    public int enumData;
    public bool boolData;

    /// <summary>Vectors of two or three numbers use the first ones.</summary>
    public Vector4 vectorData;

    /// <summary>
    /// The member's type alone chooses the slot. A wanted component is the first fitting one on the
    /// stored object, or null if there is none. A type without a slot, such as double, throws,
    /// which ends up in the log.
    /// </summary>
    public object? GetData(Type type) =>
        type.IsAssignableTo(typeof(Component)) && objectData is SceneObject owner
            ? owner.Components.FirstOrDefault(type.IsInstanceOfType)
        : type.IsAssignableTo(typeof(EngineObject)) ? objectData
        : type.IsEnum ? Enum.ToObject(type, enumData)
        : type == typeof(string) ? stringData
        : type == typeof(int) ? intData
        : type == typeof(float) ? floatData
        : type == typeof(bool) ? boolData
        : type == typeof(Vector2) ? new Vector2(vectorData.X, vectorData.Y)
        : type == typeof(Vector3) ? new Vector3(vectorData.X, vectorData.Y, vectorData.Z)
        : type == typeof(Vector4) ? vectorData
        : throw new NotSupportedException($"A {type.Name} can't be set like this.");

    public void SetData(object? value, Type type)
    {
        switch (value)
        {
            // Goes by the member's type, not the value's, so that null clears the reference. For
            // other members null matches no case and changes nothing.
            case var _ when type.IsAssignableTo(typeof(EngineObject)): objectData = (EngineObject?)value; break;
            case Enum member: enumData = Convert.ToInt32(member); break;
            case string text: stringData = text; break;
            case int number: intData = number; break;
            case float number: floatData = number; break;
            case bool flag: boolData = flag; break;
            // Keeps the numbers it has no value for: (1, 2) over (5, 6, 7, 8) gives (1, 2, 7, 8).
            case Vector2 two: vectorData = new(two, vectorData.Z, vectorData.W); break;
            case Vector3 three: vectorData = new(three, vectorData.W); break;
            case Vector4 four: vectorData = four; break;
        }
    }

    public void ResetData() => (objectData, stringData, intData, floatData) = (null, "", 0, 0);
}
