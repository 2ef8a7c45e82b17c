/// <summary>Moves the pattern of the mesh beside it: a belt, the lines of a hologram.</summary>
public sealed class ScrollTex : Component
{
    /// <summary>Metres a second that the pattern moves, across the mesh and along it.</summary>
    public float ScrollX = 0.5f, ScrollY = 0.5f;

    /// <summary>Off, the pattern rests where it is.</summary>
    [Data, GameSave] bool scroll = true;

    Renderer? renderer;
    float timeSpentScrolling;

    public bool Scroll { get => scroll; set => scroll = value; }

    protected override void OnCreate() => renderer = Get<Renderer>();

    protected override void OnLateStep()
    {
        if (!scroll || !renderer.Alive())
            return;
        timeSpentScrolling += Time.Step;
        renderer.OwnMaterial.Offset = new Vector2(ScrollX, ScrollY) * timeSpentScrolling;
    }
}
