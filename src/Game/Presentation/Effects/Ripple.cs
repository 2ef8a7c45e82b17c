/// <summary>Lets the picture beside it spread once and fade, as a ring on water does.</summary>
public sealed class Ripple : Component
{
    /// <summary>Metres that the ring is wide when it is gone.</summary>
    public float width = 2;

    /// <summary>Seconds that the ring spreads.</summary>
    public float seconds = 0.6f;

    /// <summary>Seconds before the ring begins.</summary>
    public float delay;

    protected override void OnCreate() => Run(Spread(Get<SpriteRenderer>()!));

    IEnumerator Spread(SpriteRenderer ring)
    {
        var colour = ring.Tint;
        for (var time = -delay; time < seconds; time += Time.Step)
        {
            var left = 1 - Math.Max(0, time) / seconds;
            Transform.LocalScale = new Vector3(Math.Max(0.01f, width * (1 - left * left)));
            ring.Tint = colour with { A = colour.A * Math.Min(1, 2 * left) };
            yield return null;
        }
        ring.enabled = false;
    }
}
