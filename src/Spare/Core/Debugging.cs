/// <summary>Lines in the world, to see what the code means. Without a duration they stay for the frame.</summary>
public static class Debugging
{
    const float thickness = 0.02f;

    static readonly Material glowing = new() { Glow = 1 };

    public static void DrawLine(Transform start, Transform end, Vector3 offset, Colour colour, float duration = 0) =>
        DrawLine(start.Position, end.Position, offset, colour, duration);

    public static void DrawLine(Vector3 start, Vector3 end, Vector3 offset, Colour colour, float duration = 0) =>
        DrawRay(start, end - start, offset, colour, duration);

    public static void DrawRay(Vector3 start, Vector3 direction, Vector3 offset, Colour colour, float duration = 0)
    {
        // One box is stretched into the line, so each call makes an object of its own.
        var line = new SceneObject("Debug line").Add<Box>();
        (line.Material, line.Tint, line.CastsShadow) = (glowing, colour, false);
        // The box is placed by its middle: from 0 along (4, 0, 0) it sits at (2, 0, 0) and is 4
        // long.
        line.Transform.Position = start + offset + direction / 2;
        line.Transform.LocalScale = new(thickness, thickness, direction.Length());
        line.Transform.LookAlong(direction);
        line.Object.DestroyAfter(duration);
    }

    /// <summary>Its head lies flat, and is never longer than the arrow.</summary>
    public static void DrawArrowGizmo(Vector3 start, Vector3 end, float headLength, float width, Colour colour)
    {
        // Goes back from the tip and stops at the start; a negative length counts as 0.
        var neck = Maths.MoveToward(end, start, MathF.Max(headLength, 0));
        // Level and at right angles to the arrow, whose head is thus up to twice the width across.
        // For an upright arrow it is zero, and the head falls onto the shaft.
        var side = Vector3.Cross(Maths.Normalise(end - start), Vector3.UnitY) * width;
        foreach (var from in (ReadOnlySpan<Vector3>)[start, neck + side, neck - side])
            DrawLine(from, end, Vector3.Zero, colour);
    }
}
