/// <summary>Lets the picture beside it drift sideways without end.</summary>
public sealed class FogScroller : Component
{
    /// <summary>How many of its own widths the picture drifts in a second.</summary>
    public float fogSpeed = 0.1f;

    Picture? fog;

    protected override void OnCreate() => fog = Get<Picture>();

    protected override void OnStep()
    {
        if (fog.Alive())
            fog.Offset.X = (fog.Offset.X + Time.Step * fogSpeed) % 1;
    }
}
