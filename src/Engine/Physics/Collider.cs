using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>A shape that rays hit, or a volume that reports who enters and leaves it.</summary>
public abstract class Collider : Component
{
    /// <summary>A volume: rays pass, and colliders that move into it are reported to both objects.</summary>
    public bool IsTrigger;

    /// <summary>Rays are stopped; off for something that only trigger volumes shall notice.</summary>
    public bool StopsRays = true;

    Matrix4x4 toLocal;
    int placedVersion = -1;

    internal Physics.Proxy? Proxy { get; set; }

    /// <summary>The corners of the shape's box in local space.</summary>
    private protected abstract (Vector3 Low, Vector3 High) LocalBox { get; }

    /// <summary>Where a ray enters, as a share of its direction, from outside only; infinity for a miss.</summary>
    private protected abstract float Enter(Vector3 from, Vector3 direction, out Vector3 normal);

    private protected override void OnRunning(bool running)
    {
        if (running)
        {
            Transform.Moved += Touch;
            Physics.Add(this);
        }
        else
        {
            Transform.Moved -= Touch;
            Physics.Remove(this);
        }
    }

    /// <summary>The shape was changed or moved: rays see it anew.</summary>
    public void Touch()
    {
        placedVersion = -1;
        Physics.Touch(this);
    }

    internal (Vector3 Low, Vector3 High) WorldBox()
    {
        var (low, high) = LocalBox;
        var matrix = Transform.Matrix;
        var centre = Vector3.Transform((low + high) / 2, matrix);
        var half = (high - low) / 2;
        var reach = Vector3.Abs(new Vector3(matrix.M11, matrix.M12, matrix.M13)) * half.X
            + Vector3.Abs(new Vector3(matrix.M21, matrix.M22, matrix.M23)) * half.Y
            + Vector3.Abs(new Vector3(matrix.M31, matrix.M32, matrix.M33)) * half.Z;
        return (centre - reach, centre + reach);
    }

    /// <summary>Distances are shares of the direction, which are the same in local space and in the world.</summary>
    internal float Hit(Vector3 from, Vector3 direction, out Vector3 normal)
    {
        if (placedVersion != Transform.Version)
        {
            placedVersion = Transform.Version;
            // A shape pressed flat has no inside; no ray hits it.
            if (!Matrix4x4.Invert(Transform.Matrix, out toLocal))
                toLocal = default;
        }
        normal = default;
        if (toLocal == default)
            return float.PositiveInfinity;
        var share = Enter(Vector3.Transform(from, toLocal), Vector3.TransformNormal(direction, toLocal), out normal);
        normal = Maths.Normalise(Vector3.TransformNormal(normal, Matrix4x4.Transpose(toLocal)));
        return share;
    }
}

public sealed class BoxCollider : Collider
{
    /// <summary>Its middle, from its object's place.</summary>
    public Vector3 Centre;

    /// <summary>Its lengths along its object's axes, in metres.</summary>
    public Vector3 Size = Vector3.One;

    private protected override (Vector3 Low, Vector3 High) LocalBox => (Centre - Size / 2, Centre + Size / 2);

    private protected override float Enter(Vector3 from, Vector3 direction, out Vector3 normal)
    {
        var (low, high) = LocalBox;
        float enter = float.NegativeInfinity, leave = float.PositiveInfinity;
        normal = default;
        for (var axis = 0; axis < 3; axis++)
        {
            if (direction[axis] == 0)
            {
                if (from[axis] < low[axis] || from[axis] > high[axis])
                    return float.PositiveInfinity;
                continue;
            }
            var near = (low[axis] - from[axis]) / direction[axis];
            var far = (high[axis] - from[axis]) / direction[axis];
            if (near > far)
                (near, far) = (far, near);
            leave = MathF.Min(leave, far);
            if (near <= enter)
                continue;
            enter = near;
            normal = default;
            normal[axis] = -MathF.Sign(direction[axis]);
        }
        return enter >= 0 && enter <= leave ? enter : float.PositiveInfinity;
    }
}

/// <summary>An upright capsule: a creature's rough outline.</summary>
public sealed class CapsuleCollider : Collider
{
    /// <summary>Its middle, from its object's place.</summary>
    public Vector3 Centre;

    /// <summary>Half its width, in metres.</summary>
    public float Radius = 0.5f;

    /// <summary>From tip to tip, in metres.</summary>
    public float Height = 2;

    private protected override (Vector3 Low, Vector3 High) LocalBox
    {
        get
        {
            var half = new Vector3(Radius, MathF.Max(Height / 2, Radius), Radius);
            return (Centre - half, Centre + half);
        }
    }

    private protected override float Enter(Vector3 from, Vector3 direction, out Vector3 normal)
    {
        var reach = MathF.Max(Height / 2 - Radius, 0);
        var start = from - Centre;
        normal = default;
        if (Out(start).LengthSquared() < Radius * Radius)
            return float.PositiveInfinity;

        // The side first; where the side is left above or below, the ball at that end.
        var share = Ball(start with { Y = 0 }, direction with { Y = 0 });
        var height = start.Y + direction.Y * share;
        if (!(MathF.Abs(height) <= reach))
            share = MathF.Min(Ball(start - new Vector3(0, reach, 0), direction), Ball(start + new Vector3(0, reach, 0), direction));
        if (float.IsFinite(share))
            normal = Out(start + direction * share);
        return share;

        Vector3 Out(Vector3 at) => at with { Y = at.Y - Math.Clamp(at.Y, -reach, reach) };

        float Ball(Vector3 at, Vector3 way)
        {
            float a = way.LengthSquared(), b = Vector3.Dot(at, way), c = at.LengthSquared() - Radius * Radius;
            var root = b * b - a * c;
            var enter = a == 0 || root < 0 ? float.PositiveInfinity : (-b - MathF.Sqrt(root)) / a;
            return enter >= 0 ? enter : float.PositiveInfinity;
        }
    }
}

/// <summary>The triangles of a mesh, stopping rays on both sides.</summary>
public sealed class MeshCollider : Collider
{
    /// <summary>The model whose triangles count.</summary>
    public Mesh? Mesh;

    /// <summary>As if a skin were stretched around it: no ray passes its holes or enters its hollows.</summary>
    public bool Convex;

    (Mesh Of, VertexSupportMap Corners)? hull;

    private protected override (Vector3 Low, Vector3 High) LocalBox => Mesh is { } mesh ? (mesh.Low, mesh.High) : default;

    private protected override float Enter(Vector3 from, Vector3 direction, out Vector3 normal)
    {
        normal = default;
        return Mesh is not { } mesh ? float.PositiveInfinity
            : Convex ? EnterHull(mesh, from, direction, out normal)
            : mesh.Enter(mesh.Positions, from, direction, out normal);
    }

    float EnterHull(Mesh mesh, Vector3 from, Vector3 direction, out Vector3 normal)
    {
        if (hull?.Of != mesh)
            hull = (mesh, new(mesh.Positions.Select(corner => (JVector)corner)));
        var isHit = NarrowPhase.RayCast(hull.Value.Corners, (JVector)from, (JVector)direction, out var share, out var outward);
        normal = outward;
        // The library takes a start inside for a hit at once.
        return isHit && share > 0 ? share : float.PositiveInfinity;
    }
}
