/// <summary>Lets the picture beside it pulse; it comes up twice as fast as it goes down.</summary>
public sealed class TutSpriteGlow : Component
{
    /// <summary>The opacities at which it turns.</summary>
    public float minimum = 0.3f, maximum = 1;

    /// <summary>Opacity lost in a second.</summary>
    public float cyclesPerSecond = 2;

    Picture? glowImage;
    float a;
    bool increasing;

    protected override void OnFirstStep() => (glowImage, a) = (Get<Picture>(), maximum);

    protected override void OnStep()
    {
        increasing = a <= minimum || increasing && a < maximum;
        a += Time.Step * cyclesPerSecond * (increasing ? 2 : -1);
        glowImage.OrNone()?.Tint = Colour.White with { A = a };
    }
}
