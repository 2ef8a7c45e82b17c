using System.ComponentModel;
using System.Globalization;
using System.Runtime.Intrinsics;

namespace Tarnwick.Utils;

/// <summary>Typed values from the texts that saves and developers' commands hold.</summary>
public static class StringParse
{
    static readonly CultureInfo culture = CultureInfo.InvariantCulture;

    public static bool ToBool(string text) => bool.TryParse(text, out var flag) && flag;

    /// <summary>The whole number in a text, 0 when it holds none.</summary>
    public static int ToInt(string text) => int.TryParse(text, culture, out var number) ? number : 0;

    /// <summary>The number in a text, 0 when it holds none.</summary>
    public static float ToFloat(string text) => float.TryParse(text, culture, out var number) && !float.IsNaN(number) ? number : 0;

    /// <summary>The member of an enumeration, by name in any letter case, or by number.</summary>
    public static object ToEnum(string text, Type type) => Enum.Parse(type, text, ignoreCase: true);

    /// <summary>
    /// A value of the type; none for a type that can't be read from text. Numbers that don't parse count as 0, while
    /// a wrong name for an enumeration is an error.
    /// </summary>
    /// <param name="separators">The characters that may stand between the numbers of a vector.</param>
    public static object? ToObject(string text, string separators, Type type)
    {
        if (type == typeof(bool))
            return ToBool(text);
        if (type == typeof(int))
            return ToInt(text);
        if (type == typeof(float))
            return ToFloat(text);
        if (type.IsEnum)
            return ToEnum(text, type);
        if (type == typeof(Vector2))
            return ToVector2(text, separators);
        if (type == typeof(Vector3))
            return ToVector3(text, separators);
        if (type == typeof(Vector4))
            return ToVector4(text, separators);
        if (type == typeof(Quaternion))
            return ToQuaternion(text, separators);

        var converter = TypeDescriptor.GetConverter(type);
        return converter.CanConvertFrom(typeof(string)) ? converter.ConvertFromInvariantString(text) : null;
    }

    public static Vector2 ToVector2(string text, string separators) => ToVector4(text, separators).AsVector2();
    public static Vector3 ToVector3(string text, string separators) => ToVector4(text, separators).AsVector3();
    public static Quaternion ToQuaternion(string text, string separators) => ToVector4(text, separators).AsQuaternion();

    /// <summary>Missing numbers are 0, further ones don't count.</summary>
    public static Vector4 ToVector4(string text, string separators)
    {
        var vector = Vector4.Zero;
        var parts = text.Split(separators.ToCharArray(), StringSplitOptions.RemoveEmptyEntries);
        for (var i = 0; i < Math.Min(parts.Length, 4); i++)
            vector[i] = ToFloat(parts[i]);
        return vector;
    }

    public static string RemoveLeading(string text, char character) => text.TrimStart(character);
    public static string RemoveEnding(string text, char character) => text.TrimEnd(character);
}
