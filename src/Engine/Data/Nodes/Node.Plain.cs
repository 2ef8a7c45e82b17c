using System.ComponentModel;

namespace Engine;

public sealed partial class Node
{
    /// <summary>A plain value of any type; the present one where the content says nothing or something wrong.</summary>
    internal object? Plain(Type type, object? present) =>
        type == typeof(string) ? Text((string?)present ?? "")
        : type == typeof(float) ? Float((float?)present ?? 0)
        : type == typeof(int) ? IsList ? LayerMask() : Int((int?)present ?? 0)
        : type == typeof(bool) ? Bool((bool?)present ?? false)
        : type == typeof(Vector3) ? Vector3((Vector3?)present ?? default(Vector3))
        : type == typeof(Vector2) ? Vector2((Vector2?)present ?? default(Vector2))
        : type == typeof(Vector4) ? Vector4((Vector4?)present ?? default(Vector4))
        : type == typeof(Quaternion) ? Turn((Quaternion?)present ?? Quaternion.Identity)
        : type == typeof(Colour) ? Colour((Colour?)present ?? default(Colour))
        : Other(type) ?? present ?? Activator.CreateInstance(type);

    object? Other(Type type) => !Exists ? null : type.IsEnum ? EnumValue(type) : Converted(type);

    /// <summary>A set of layers is written with their names: [Default, Vision].</summary>
    int LayerMask()
    {
        var mask = 0;
        foreach (var name in Items)
            mask |= 1 << name.Layer();
        return mask;
    }

    internal int Layer()
    {
        var layer = Layers.Find(Text());
        if (layer < 0)
            Unknown("layer", Text(), Layers.Names);
        return Math.Max(layer, 0);
    }

    object? Converted(Type type)
    {
        // A cell is a list here and "(3,4)" in a save.
        var text = IsList ? string.Join(',', Items.Select(item => item.Text())) : Text();
        try
        {
            return TypeDescriptor.GetConverter(type).ConvertFromInvariantString(text);
        }
        catch (Exception wrong) when (wrong is ArgumentException or FormatException or NotSupportedException)
        {
            return Expected<object?>(DataKinds.Describe(type), null);
        }
    }
}
