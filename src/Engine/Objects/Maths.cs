namespace Engine;

/// <summary>The numeric rules that the game counts on, each in one place.</summary>
public static class Maths
{
    public const float DegreesPerRadian = 180 / MathF.PI;

    /// <summary>Equal but for rounding: the difference is below a millionth of the larger, or a few of the smallest floats.</summary>
    public static bool Nearly(float a, float b) =>
        MathF.Abs(b - a) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 8 * float.Epsilon);

    public static bool Nearly(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < 1e-10f;

    /// <summary>A direction of length 1, or zero for one too short to have any.</summary>
    public static Vector3 Normalise(Vector3 direction)
    {
        var length = direction.Length();
        return length > 1e-5f ? direction / length : Vector3.Zero;
    }

    /// <summary>Rounds to the nearest whole number, halves to the even one.</summary>
    public static int Round(float value) => (int)MathF.Round(value, MidpointRounding.ToEven);

    public static float MoveToward(float from, float to, float step) =>
        MathF.Abs(to - from) <= step ? to : from + MathF.Sign(to - from) * step;

    public static Vector3 MoveToward(Vector3 from, Vector3 to, float step)
    {
        var way = to - from;
        var distance = way.Length();
        return distance <= step || distance == 0 ? to : from + way / distance * step;
    }

    public static Quaternion RotateToward(Quaternion from, Quaternion to, float degrees)
    {
        var angle = Angle(from, to);
        return angle <= degrees || angle == 0 ? to : Quaternion.Slerp(from, to, degrees / angle);
    }

    /// <summary>Degrees between two rotations, 0 to 180.</summary>
    public static float Angle(Quaternion a, Quaternion b)
    {
        var dot = MathF.Min(MathF.Abs(Quaternion.Dot(a, b)), 1);
        return dot > 1 - 1e-6f ? 0 : MathF.Acos(dot) * 2 * DegreesPerRadian;
    }

    /// <summary>Degrees between two directions, 0 to 180; 0 when either is too short.</summary>
    public static float Angle(Vector3 a, Vector3 b)
    {
        var lengths = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)) * DegreesPerRadian;
    }

    /// <summary>Degrees from one direction to another on the floor plane, clockwise positive; 0 when either is too short.</summary>
    public static float FloorAngle(Vector3 from, Vector3 to)
    {
        from.Y = to.Y = 0;
        var angle = Angle(from, to);
        return from.Z * to.X - from.X * to.Z < 0 ? -angle : angle;
    }

    /// <summary>Moves a value toward a goal like a spring that never overshoots; the speed is kept by the caller.</summary>
    public static float Damp(float from, float to, ref float speed, float time, float step)
    {
        time = MathF.Max(time, 0.0001f);
        if (step <= 0)
            return from;
        var rate = 2 / time;
        var x = rate * step;
        var decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        var gap = from - to;
        var push = (speed + rate * gap) * step;
        speed = (speed - rate * push) * decay;
        var result = to + (gap + push) * decay;
        if (to > from != result > to)
            return result;
        speed = 0;
        return to;
    }

    public static Vector3 Damp(Vector3 from, Vector3 to, ref Vector3 speed, float time, float step) =>
        new(Damp(from.X, to.X, ref speed.X, time, step),
            Damp(from.Y, to.Y, ref speed.Y, time, step),
            Damp(from.Z, to.Z, ref speed.Z, time, step));

    /// <summary>Turns about z, then x, then y, all in degrees.</summary>
    public static Quaternion FromAngles(Vector3 degrees) => Quaternion.CreateFromYawPitchRoll(
        degrees.Y / DegreesPerRadian, degrees.X / DegreesPerRadian, degrees.Z / DegreesPerRadian);

    public static Quaternion Yaw(float degrees) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees / DegreesPerRadian);

    public static Vector3 ToAngles(Quaternion q)
    {
        var m = Matrix4x4.CreateFromQuaternion(q);
        var sine = Math.Clamp(-m.M32, -1, 1);
        // Looking straight up or down, yaw and roll turn about one axis: all of it is told as yaw.
        return MathF.Abs(sine) > 0.99999f
            ? new(Turn(MathF.Asin(sine)), Turn(MathF.Atan2(-m.M13, m.M11)), 0)
            : new(Turn(MathF.Asin(sine)), Turn(MathF.Atan2(m.M31, m.M33)), Turn(MathF.Atan2(m.M12, m.M22)));
    }

    /// <summary>The rotation whose forward axis lies along a direction, its up axis as near to the world's as can be.</summary>
    public static Quaternion Look(Vector3 direction)
    {
        var forward = Normalise(direction);
        if (forward == Vector3.Zero)
            return Quaternion.Identity;
        var flat = MathF.Sqrt(forward.X * forward.X + forward.Z * forward.Z);
        return Quaternion.CreateFromYawPitchRoll(flat < 1e-6f ? 0 : MathF.Atan2(forward.X, forward.Z), -MathF.Atan2(forward.Y, flat), 0);
    }

    static float Turn(float radians)
    {
        var degrees = radians * DegreesPerRadian;
        if (degrees < 0)
            degrees += 360;
        return degrees >= 360 || degrees == 0 ? 0 : degrees;
    }

    /// <summary>Turns one arrow toward another while its length changes evenly. From 1 on it is exactly the second.</summary>
    public static Vector3 Slerp(Vector3 from, Vector3 to, float share)
    {
        var (first, second) = (Normalise(from), Normalise(to));
        if (share >= 1)
            return to;
        if (first == Vector3.Zero || second == Vector3.Zero || Nearly(first, second))
            return Vector3.Lerp(from, to, Math.Max(share, 0));
        var axis = Normalise(Vector3.Cross(first, second));
        // Between opposites every way round is as good.
        if (axis == Vector3.Zero)
            axis = Vector3.Normalize(Vector3.Cross(first, MathF.Abs(first.X) < 0.9f ? Vector3.UnitX : Vector3.UnitY));
        var turn = Quaternion.CreateFromAxisAngle(axis, Angle(first, second) / DegreesPerRadian * Math.Max(share, 0));
        return Vector3.Transform(first, turn) * float.Lerp(from.Length(), to.Length(), Math.Max(share, 0));
    }
}
