/// <summary>Sends a glow along each side of a frame, again and again, one side after the other.</summary>
public sealed class ShimmerBoxEffect : Component
{
    const string glowTemplate = "interface/UIBoxOutlineEffect";

    /// <summary>Seconds by which each part of a glow's trail is behind the one before.</summary>
    const float trailGap = 0.024f;

    /// <summary>A side so long, in the interface's pixels, has a glow in its full size, and a shorter one a smaller glow.</summary>
    const float fullSide = 130;

    const float leastSize = 0.4f;

    /// <summary>The frame's corners, in their order around it.</summary>
    public Transform corner1 = null!, corner2 = null!, corner3 = null!, corner4 = null!;

    /// <summary>The share of a side that a glow covers in a second.</summary>
    public float speed = 0.5f;

    /// <summary>Seconds after which it begins again at its corner.</summary>
    public float repeatTime = 1.2f;

    readonly List<SceneObject> trails = [];

    protected override void OnEnable() => Run(Circle([corner1, corner2, corner3, corner4]));

    protected override void OnDisable()
    {
        StopRoutines();
        trails.Living().ForEach(trail => trail.Destroy());
        trails.Clear();
    }

    IEnumerator Circle(Transform[] corners)
    {
        for (var side = 0; side < corners.Length; side++)
        {
            Run(Trail(corners[side], corners[(side + 1) % corners.Length]));
            yield return Wait.Seconds(repeatTime / corners.Length);
        }
    }

    IEnumerator Trail(Transform from, Transform to)
    {
        var glow = Templates.Get(glowTemplate)!.Copy(Object);
        trails.Add(glow);
        for (var time = 0f; glow.Alive(); time = (time + Time.Step) % repeatTime)
        {
            var length = Vector3.Distance(from.LocalPosition, to.LocalPosition);
            glow.Transform.LocalScale = new(Math.Clamp(length / fullSide, leastSize, 1));
            // The last lies on top, and leads.
            for (var (i, last) = (0, glow.Children.Count - 1); i <= last; i++)
                glow.Children[i].Transform.Position = At(time - (last - i) * trailGap);
            yield return null;
        }

        // It comes out of its corner each time, and so does its trail.
        Vector3 At(float time) => Vector3.Lerp(from.Position, to.Position, Math.Clamp(time * speed, 0, 1));
    }
}
