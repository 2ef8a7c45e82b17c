/// <summary>Walks about within a rectangle of floor, for figures that are only to be looked at.</summary>
public sealed class Stroller : Component
{
    /// <summary>How fast the figure walks, in metres a second.</summary>
    public float speed = 1.2f;

    /// <summary>How fast the figure turns, in degrees a second.</summary>
    public float turnSpeed = 200;

    /// <summary>One corner of the floor that the figure keeps to.</summary>
    public Vector2 from = new(-3, -3);

    /// <summary>The other corner of the floor that the figure keeps to.</summary>
    public Vector2 to = new(3, 3);

    /// <summary>Seconds that the figure stands still at each end of its way, at the most.</summary>
    public float rest = 2.5f;

    Animator? animator;
    float pace;

    protected override void OnCreate()
    {
        animator = Below<Animator>();
        Run(Stroll());
    }

    IEnumerator Stroll()
    {
        while (true)
        {
            var goal = new Vector3(Whim.Between(from.X, to.X), 0, Whim.Between(from.Y, to.Y));
            while (Vector3.Distance(Transform.Position, goal) > 0.15f)
            {
                Step(goal);
                yield return null;
            }
            for (var left = Whim.Between(0.3f, rest); left > 0; left -= Time.Step)
            {
                Pace(0);
                yield return null;
            }
        }
    }

    void Step(Vector3 goal)
    {
        var way = goal - Transform.Position;
        var turn = Maths.FloorAngle(Transform.Forward, way);
        Transform.Rotation = Maths.RotateToward(Transform.Rotation, Maths.Look(way), turnSpeed * Time.Step);
        // Nearly on the spot while it turns, or it would circle its goal for ever.
        Pace(MathF.Abs(turn) > 30 ? 0.25f * speed : speed);
        Transform.Position = Maths.MoveToward(Transform.Position, Transform.Position + Transform.Forward * MathF.Min(way.Length(), 1), pace * Time.Step);
    }

    void Pace(float goal)
    {
        pace = Maths.MoveToward(pace, goal, 3 * Time.Step);
        animator.OrNone()?.SetFloat("MoveSpeed", pace);
    }
}
