namespace Engine;

/// <summary>The wake of its object: its first point is where the object is, its last where it was a while ago.</summary>
public sealed class TrailRenderer : Band
{
    const float Spacing = 0.08f;

    /// <summary>The oldest first.</summary>
    readonly List<(Vector3 At, double When)> passed = [];

    /// <summary>Seconds that the wake lasts.</summary>
    public float Life = 0.3f;

    protected internal override void OnEnable() => passed.Add((Transform.Position, Time.Now));
    protected internal override void OnDisable() => passed.Clear();

    protected internal override void OnLateStep()
    {
        // One that is too old stays, for the end lies between it and the next.
        while (passed.Count > 1 && Time.Now - passed[1].When >= Life)
            passed.RemoveAt(0);
        if (Vector3.Distance(passed[^1].At, Transform.Position) >= Spacing)
            passed.Add((Transform.Position, Time.Now));
    }

    private protected override void Tie(List<Knot> into)
    {
        if (passed.Count == 0 || Time.Now - passed[^1].When >= Life)
            return;
        var (before, ageBefore) = (Transform.Position, 0f);
        into.Add(KnotAt(before, 0));
        for (var i = passed.Count - 1; i >= 0 && ageBefore < 1; i--)
        {
            var (at, age) = (passed[i].At, (float)(Time.Now - passed[i].When) / Life);
            if (at != before)
                into.Add(age <= 1 ? KnotAt(at, age) : KnotAt(Vector3.Lerp(before, at, (1 - ageBefore) / (age - ageBefore)), 1));
            (before, ageBefore) = (at, age);
        }
    }
}
