namespace Engine;

/// <summary>Lets its object fly, fall on what lies below, and come to rest. Others on the same layer are no floor.</summary>
public sealed class Body : Component
{
    public const float Gravity = 9.81f;
    const float Bounce = 0.35f, Restless = 0.6f;

    /// <summary>Metres a second.</summary>
    public Vector3 Speed;

    /// <summary>Degrees a second about each axis of the world.</summary>
    public Vector3 Spin;

    protected internal override void OnStep()
    {
        Speed.Y -= Gravity * Time.Step;
        var way = Speed * Time.Step;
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
