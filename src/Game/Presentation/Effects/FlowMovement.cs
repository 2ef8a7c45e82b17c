/// <summary>Lets its object rise and sink, as in a slow liquid.</summary>
public sealed class FlowMovement : Component
{
    const float RestHeight = 0.4f;

    /// <summary>Radians a second: 6.3 is once up and down.</summary>
    public float speed = 0.1f;

    /// <summary>Metres to either side of its middle, which is 0.4 m above the floor.</summary>
    public float amplitude = 0.5f;

    protected override void OnStep() =>
        Transform.Position = Transform.Position with { Y = amplitude * (float)Math.Sin(Time.Now * speed) + RestHeight };
}
