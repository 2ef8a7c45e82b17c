namespace Engine;

/// <summary>Lets its object fly, fall on what lies below, and come to rest. Others on the same layer are no floor.</summary>
public sealed class Body : Component
{
    /// <summary>Metres a second that whatever falls gains in a second.</summary>
    public const float Gravity = 9.81f;
    const float Bounce = 0.35f, Restless = 0.6f;

    /// <summary>How fast it flies, in metres a second.</summary>
    public Vector3 Speed;

    /// <summary>How fast it spins, in degrees a second about each axis of the world.</summary>
    public Vector3 Spin;

    /// <summary>Its weight in kilograms: the more, the less a force moves it.</summary>
    public float Mass = 1;

    /// <summary>Changes its speed at once, whatever it weighs, and wakes it if it rests.</summary>
    public void Push(Vector3 change)
    {
        Speed += change;
        enabled = true;
    }

    /// <summary>Pushes it with so many newtons, for one step of physics.</summary>
    public void AddForce(Vector3 force) => Push(force * Time.FixedStep / Mass);

    /// <summary>
    /// Pushes it away from a centre: with the whole force there, and none from the radius on. Without a radius it is whole
    /// everywhere.
    /// </summary>
    public void AddExplosionForce(float force, Vector3 centre, float radius)
    {
        var away = Transform.Position - centre;
        var share = radius > 0 ? MathF.Max(1 - away.Length() / radius, 0) : 1;
        AddForce((Maths.Nearly(away, Vector3.Zero) ? Vector3.UnitY : Vector3.Normalize(away)) * force * share);
    }

    protected internal override void OnStep()
    {
        // By the mean of the speeds before and after, the arc is the same however long frames are.
        var gain = new Vector3(0, -Gravity * Time.Step, 0);
        var way = (Speed + gain / 2) * Time.Step;
        Speed += gain;
        Transform.Rotation = Maths.FromAngles(Spin * Time.Step) * Transform.Rotation;
        var reach = Get<Renderer>() is { } shape ? Transform.Position.Y - shape.Bounds.Low.Y : 0;
        var isLanding = Physics.Ray(Transform.Position, -Vector3.UnitY, out var floor, reach - way.Y, ~(1 << Object.Layer));
        Transform.Position += way;
        if (!isLanding || Speed.Y > 0)
            return;
        Transform.Position = Transform.Position with { Y = floor.Point.Y + reach };
        Speed *= new Vector3(0.5f, -Bounce, 0.5f);
        Spin *= 0.5f;
        if (Speed.Y < Restless)
            enabled = false;
    }
}
