namespace Engine;

/// <summary>A spark that jumps from one object to another, by a new way many times a second.</summary>
public class LightningBolt : Band
{
    const int MostStrands = 5, MostKinks = 32;
    const float KinksPerMetre = 7, WaysPerSecond = 22;

    /// <summary>Where it comes from; its own object, unless set.</summary>
    public Transform? Emitter;

    /// <summary>Where it strikes. Without one nothing is seen.</summary>
    public Transform? Receiver;

    /// <summary>Its strength: 0 is out, a little is one thin thread, 1 a bundle at full width.</summary>
    [Data] public float Throttle { get; set; } = 0.5f;

    /// <summary>Metres that it may leave the straight way.</summary>
    public float Stray = 0.25f;

    public void SetThrottle(float strength) => Throttle = strength;

    private protected override void Tie(List<Knot> into)
    {
        if (!Receiver.Alive() || Throttle <= 0)
            return;
        var (from, to, strength) = ((Emitter.OrNone() ?? Transform).Position, Receiver.Position, MathF.Min(Throttle, 1));
        var kinks = Math.Clamp((int)(Vector3.Distance(from, to) * KinksPerMetre), 4, MostKinks);
        var (turn, moment) = (Maths.Look(to - from), (int)(Time.Now * WaysPerSecond) % 1000);
        for (var strand = 0; strand <= (int)(strength * (MostStrands - 1)); strand++)
            for (var i = 0; i <= kinks; i++)
            {
                var along = (float)i / kinks;
                var row = moment * 2 * MostStrands + 2 * strand + Id % 97;
                var aside = new Vector3(Kink(i, row), Kink(i, row + 1), 0) * (Stray * MathF.Sqrt(4 * along * (1 - along)));
                var knot = KnotAt(Vector3.Lerp(from, to, along) + Vector3.Transform(aside, turn), along);
                into.Add(knot with { Width = knot.Width * MathF.Sqrt(strength) / (1 + strand), Begins = i == 0 });
            }
    }

    /// <summary>A wide bend, and a sharp one on it.</summary>
    static float Kink(int number, int row) =>
        1.4f * SmoothNoise.At(number / 4f, row) + 0.6f * SmoothNoise.At(MostKinks + number, row) - 1;
}
