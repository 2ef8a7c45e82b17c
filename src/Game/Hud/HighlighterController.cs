using Game.Abilities;
using Tarnwick;

/// <summary>A colour laid over an outline; the highest priority shows.</summary>
public sealed record OverrideColour(Colour color, int priority);

/// <summary>The line around a thing that can be tapped: its colour tells what the player does with it.</summary>
public sealed class HighlighterController : Component, ISelectable, IInteractable, IValidTarget
{
    /// <summary>What can be done, but isn't under way, shows weaker.</summary>
    const float Weak = 0.75f;
    const float FadeSeconds = 0.15f;

    /// <summary>Also in the half dark.</summary>
    public bool allowHighlightInShroud;
    public Colour hoverColor = new(1, 0, 0);
    public Colour selectionColor = new(1, 0, 0);

    readonly List<Renderer> figure = [];
    bool isSelected, isHovered, isValidTarget;
    Colour wanted = Colour.Clear, shown = Colour.Clear;

    public List<OverrideColour> overrideColours { get; } = [];

    /// <summary>Unless there is one of the same priority.</summary>
    public void AddOverrideColour(OverrideColour colour)
    {
        if (!overrideColours.Exists(other => other.priority == colour.priority))
            overrideColours.Add(colour);
    }

    public void RemoveOverrideColour(OverrideColour colour) => overrideColours.RemoveAll(other => other == colour);

    public void OnHoverEnter() => Become(ref isHovered, true);
    public void OnHoverExit() => Become(ref isHovered, false);
    public void OnSelect() => Become(ref isSelected, true);
    public void OnDeselect() => Become(ref isSelected, false);
    public void OnBecomeValidTarget(TargetConfig.EffectTargetTypes _targetTypes) => Become(ref isValidTarget, true);
    public void OnEndValidTarget() => Become(ref isValidTarget, false);
    public void OnClick() { }
    public void OnCommand(SceneObject _target) { }
    public void OnGACommand(SceneObject _interactable) { }

    void Become(ref bool state, bool now)
    {
        state = now;
        GlowOn();
    }

    /// <summary>In the colour that its state asks for; none fades it.</summary>
    public void GlowOn() => wanted = GlowColor;
    public void FadeGlowOff() => wanted = Colour.Clear;

    /// <summary>At once.</summary>
    public void GlowOff()
    {
        wanted = Colour.Clear;
        Show(Colour.Clear);
    }

    Colour GlowColor =>
        !AllowHighlight ? Colour.Clear
        : overrideColours.MaxBy(static colour => colour.priority) is { } colour ? Strong(colour.color, isHovered)
        : isSelected ? selectionColor
        : isHovered ? hoverColor
        : isValidTarget ? Strong(hoverColor, false)
        : Colour.Clear;

    static Colour Strong(Colour colour, bool fully) => fully ? colour : colour * new Colour(Weak, Weak, Weak, Weak);

    /// <summary>In the player's turn or a cutscene, and where the player sees it.</summary>
    bool AllowHighlight => enabled && (TurnManager.IsPlayersTurn || Cutscene.current.Alive())
        && (Above<GridObject>().OrNone() ?? Below<GridObject>()).OrNone()?.tile.OrNone()?.tileFOW.fowState switch
        {
            null or TileVisibilityState.Blackout => false,
            TileVisibilityState.Shroud => allowHighlightInShroud,
            _ => true,
        };

    protected override void OnStep()
    {
        if (shown != wanted)
            Show(Towards(wanted, Time.Step / FadeSeconds));
    }

    /// <summary>It comes and goes by its opacity, without passing through other colours.</summary>
    Colour Towards(Colour end, float step)
    {
        var colour = end.A > 0 ? end : shown;
        return Maths.MoveToward(shown.A, end.A, step) is var opacity && opacity == end.A ? end : colour with { A = opacity };
    }

    void Show(Colour colour)
    {
        shown = colour;
        if (figure.Count == 0)
            figure.AddRange(AllBelow<Renderer>().Where(static part => part.Object.Tag != "IgnoreHighlight"));
        foreach (var part in figure)
            if (part.Alive())
                part.Outline = colour;
    }

    /// <summary>The figure has changed, and the line with it.</summary>
    public void ResetMaterials()
    {
        foreach (var part in figure.Living())
            part.Outline = Colour.Clear;
        figure.Clear();
        Show(shown);
    }

    protected override void OnEnable() => ResetMaterials();
    protected override void OnDisable() => GlowOff();
}
