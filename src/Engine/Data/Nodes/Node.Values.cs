/*
 * Turns a node's text, or its list of texts, into typed values. Single values go through Value and
 * lists of numbers through Numbers, each with a reader that returns null for content it can't use.
 * Such content is noted by Expected, an absent node without a fallback by Missing, and the caller
 * still gets the fallback or the type's default.
 */
using System.Globalization;

namespace Engine;

public sealed partial class Node
{
    /// <summary>
    /// A list or a map is noted as a problem and gives the fallback or an empty text, so the result
    /// is never null.
    /// </summary>
    public string Text(string? fallback = null) =>
        text ?? (Exists ? Expected("a text", fallback ?? "") : fallback ?? Missing(""));

    public bool Bool(bool? fallback = null) =>
        Value("true or false", fallback, text => bool.TryParse(text, out var value) ? value : null);

    /// <summary>
    /// Takes digits with an optional leading sign: "-3" is read, while "3.0", "1,000" and numbers
    /// too large for an int are noted as problems.
    /// </summary>
    public int Int(int? fallback = null) =>
        Value("a whole number", fallback, text =>
            int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var n) ? n : null);

    /// <summary>
    /// The invariant culture keeps the point as the decimal sign on any machine. Exponents pass, so
    /// "1e3" is 1000.
    /// </summary>
    public float Float(float? fallback = null) =>
        Value("a number", fallback, text =>
            float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var n) && !float.IsNaN(n) ? n : null);

    /// <summary>A member of an enumeration by name; of flags also several: [Human, Alien].</summary>
    public T Enum<T>(T fallback) where T : struct, Enum =>
        Exists ? (T)(EnumValue(typeof(T)) ?? fallback) : fallback;

    public T Enum<T>() where T : struct, Enum => Exists ? Enum(default(T)) : Missing(default(T));

    /// <summary>[x, y]</summary>
    public Vector2 Vector2(Vector2? fallback = null) =>
        Numbers("two numbers, [x, y]", fallback, n => n.Length == 2 ? new Vector2(n) : null);

    /// <summary>[x, y, z]</summary>
    public Vector3 Vector3(Vector3? fallback = null) =>
        Numbers("three numbers, [x, y, z]", fallback, n => n.Length == 3 ? new Vector3(n) : null);

    /// <summary>[x, y, z, w], which may be a rectangle or a border as well.</summary>
    public Vector4 Vector4(Vector4? fallback = null) =>
        Numbers("four numbers, [x, y, z, w]", fallback, n => n.Length == 4 ? new Vector4(n) : null);

    /// <summary>Degrees: 90 turns clockwise seen from above, [x, y, z] about each axis.</summary>
    public Quaternion Turn(Quaternion? fallback = null) =>
        IsText
            ? About(new Vector3(0, Float(0), 0))
            : Numbers("degrees, 90 or [x, y, z]", fallback, n => n.Length == 3 ? About(new Vector3(n)) : null);

    /// <summary>ff8000 or ff800080 with its opacity; [r, g, b] or [r, g, b, a] for light, even above 1.</summary>
    public Colour Colour(Colour? fallback = null)
    {
        const string What = "a colour, ff8000 or [1, 0.5, 0]";
        return IsText ? Value(What, fallback, Hex) : Numbers(What, fallback, n => n switch
        {
            [var r, var g, var b] => new Colour(r, g, b),
            [var r, var g, var b, var a] => new Colour(r, g, b, a),
            _ => null,
        });
    }

    /// <summary>A class of public fields, filled like a component; it refers to templates by address.</summary>
    public T Record<T>() where T : class, new()
    {
        var record = new T();
        new Filling(Templates.Find).Fill(record, this);
        return record;
    }

    /// <summary>
    /// Callers check Exists first and keep their own value on null. One unknown name discards the
    /// whole list; an empty list gives the member with value 0.
    /// </summary>
    internal object? EnumValue(Type type)
    {
        long sum = 0;
        foreach (var node in IsList ? items! : [this])
        {
            var name = node.Text();
            // TryParse would also take a number such as "3", so the first character must be a
            // letter or an underscore. An empty name fails in TryParse, before name[0] is read.
            if (!System.Enum.TryParse(type, name, out var value) || !char.IsLetter(name[0]) && name[0] != '_')
            {
                node.Unknown(type.Name, name, System.Enum.GetNames(type));
                return null;
            }
            sum |= Convert.ToInt64(value, CultureInfo.InvariantCulture);
        }
        return System.Enum.ToObject(type, sum);
    }

    /// <summary>
    /// The factory wants yaw, pitch and roll, hence the order Y, X, Z.
    /// </summary>
    static Quaternion About(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(
            float.DegreesToRadians(degrees.Y), float.DegreesToRadians(degrees.X), float.DegreesToRadians(degrees.Z));

    internal static Colour? Hex(string text)
    {
        var digits = text.TrimStart('#');
        if (digits.Length is not (6 or 8) || !uint.TryParse(digits, NumberStyles.HexNumber, null, out var bits))
            return null;
        // Without opacity digits the colour is opaque: ff8000 becomes ff8000ff, whose channels are
        // 1, 128/255, 0 and 1.
        if (digits.Length == 6)
            bits = bits << 8 | 0xff;
        float Channel(int shift) => (bits >> shift & 255) / 255f;
        return new Colour(Channel(24), Channel(16), Channel(8), Channel(0));
    }

    T Value<T>(string what, T? fallback, Func<string, T?> read) where T : struct =>
        !Exists ? fallback ?? Missing(default(T))
        : text != null && read(text) is { } value ? value
        : Expected(what, fallback ?? default);

    /// <summary>
    /// A nested list or an empty item makes the whole list wrong. A text that is no number notes
    /// its own problem and counts as 0: [1, x] read as a Vector2 gives (1, 0).
    /// </summary>
    T Numbers<T>(string what, T? fallback, Func<float[], T?> read) where T : struct =>
        !Exists ? fallback ?? Missing(default(T))
        : items?.All(item => item.IsText) == true && read([.. items.Select(item => item.Float())]) is { } value ? value
        : Expected(what, fallback ?? default);

    T Missing<T>(T value)
    {
        Problem($"{Name} is missing");
        return value;
    }
}
