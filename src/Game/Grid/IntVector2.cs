using System.ComponentModel;
using System.Globalization;

namespace Tarnwick;

/// <summary>A cell of the level's grid: x runs along the world's x, y along its z. Written "(3,-1)".</summary>
[TypeConverter(typeof(IntVector2Converter))]
public record struct IntVector2(int x, int y)
{
    public static IntVector2 zero => default;

    public static IntVector2 operator +(IntVector2 a, IntVector2 b) => new(a.x + b.x, a.y + b.y);
    public static IntVector2 operator -(IntVector2 a, IntVector2 b) => new(a.x - b.x, a.y - b.y);
    public static IntVector2 operator +(IntVector2 a, Vector2 b) => a + new IntVector2((int)b.X, (int)b.Y);
    public static IntVector2 operator -(IntVector2 a, Vector2 b) => a - new IntVector2((int)b.X, (int)b.Y);
    public static IntVector2 operator *(IntVector2 cell, int times) => new(cell.x * times, cell.y * times);
    public static IntVector2 Scale(IntVector2 a, IntVector2 b) => new(a.x * b.x, a.y * b.y);

    public readonly int sqrMagnitude => x * x + y * y;
    public readonly float magnitude => MathF.Sqrt(sqrMagnitude);

    /// <summary>The straight-line distance in cells.</summary>
    public static float Distance(IntVector2 a, IntVector2 b) =>
        Vector2.Distance(new Vector2(a.x, a.y), new Vector2(b.x, b.y));

    /// <summary>The distance in steps that aren't diagonal.</summary>
    public static int Manhatten(IntVector2 a, IntVector2 b) => Math.Abs(a.x - b.x) + Math.Abs(a.y - b.y);

    public override readonly string ToString() => $"({x},{y})";
}

/// <summary>Reads a cell back from its text, as saves and content write it.</summary>
public sealed class IntVector2Converter : TypeConverter
{
    public override bool CanConvertFrom(ITypeDescriptorContext? context, Type sourceType) =>
        sourceType == typeof(string);

    public override object? ConvertFrom(ITypeDescriptorContext? context, CultureInfo? culture, object value) =>
        (value as string)?.Split([',', '(', ')'], StringSplitOptions.RemoveEmptyEntries) is [var x, var y]
            ? new IntVector2(Whole(x), Whole(y))
            : null;

    static int Whole(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
