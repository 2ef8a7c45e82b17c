/// <summary>Draws a line around all that is seen of its object, but for what is tagged "IgnoreHighlight".</summary>
public sealed class OutlineGlow : Component
{
    const float fadeSeconds = 0.15f;

    List<Renderer> figure = [];
    Colour wanted = Colour.Clear, shown = Colour.Clear;
    bool showsThrough;

    /// <summary>The object's own, or a new one.</summary>
    public static OutlineGlow On(SceneObject thing) => thing.Get<OutlineGlow>().OrNone() ?? thing.Add<OutlineGlow>();

    protected override void OnCreate() => FindFigure();

    public void FindFigure()
    {
        figure.Living().ForEach(part => part.Outline = Colour.Clear);
        figure = AllBelow<Renderer>(inactive: true).FindAll(static part => part.Object.Tag != "IgnoreHighlight");
        Paint(shown);
    }

    public void Show(Colour colour, bool fades, bool throughWalls)
    {
        (wanted, showsThrough) = (colour, throughWalls);
        Paint(fades ? shown : colour);
        enabled = shown != wanted;
    }

    /// <summary>It comes and goes by its opacity, without passing through other colours.</summary>
    protected override void OnStep()
    {
        var opacity = Maths.MoveToward(shown.A, wanted.A, Time.RealStep / fadeSeconds);
        Paint(opacity == wanted.A ? wanted : (wanted.A > 0 ? wanted : shown) with { A = opacity });
        enabled = shown != wanted;
    }

    void Paint(Colour colour)
    {
        shown = colour;
        foreach (var part in figure)
            if (part.Alive())
                (part.Outline, part.OutlineShowsThrough) = (colour, showsThrough);
    }
}

/// <summary>A line of one colour that is on or off.</summary>
public sealed class HighlightEffect : Component
{
    /// <summary>The line's colour.</summary>
    public Colour colour = Colour.White;

    public bool Highlighted
    {
        get;
        set
        {
            field = value;
            Show(value && IsActiveAndEnabled);
        }
    }

    protected override void OnEnable()
    {
        Get<OutlineGlow>().OrNone()?.FindFigure();
        Show(Highlighted);
    }

    protected override void OnDisable() => Get<OutlineGlow>().OrNone()?.Show(Colour.Clear, fades: false, throughWalls: false);

    void Show(bool on) => OutlineGlow.On(Object).Show(on ? colour : Colour.Clear, fades: false, throughWalls: false);
}
