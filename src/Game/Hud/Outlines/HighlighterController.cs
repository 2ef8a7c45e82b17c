/// <summary>A colour laid over an outline; the highest priority shows.</summary>
public sealed record OverrideColour(Colour color, int priority);

/// <summary>The line around a thing that can be tapped: its colour tells what the player does with it.</summary>
public sealed class HighlighterController : GameBehaviour, ISelectable, IInteractable, IValidTarget
{
    /// <summary>What can be done, but isn't under way, shows weaker.</summary>
    static readonly Colour weak = new(0.75f, 0.75f, 0.75f, 0.75f);
    const float blinkSeconds = 0.25f;

    /// <summary>It is seen through walls.</summary>
    public bool seeThrough = true;

    /// <summary>The line is also shown in the half dark.</summary>
    public bool allowHighlightInShroud;

    /// <summary>
    /// The line shows every state in its colour; otherwise it shows only the selection, by a <see cref="HighlightEffect"/>.
    /// </summary>
    public bool useOldHighlightSystem;

    /// <summary>The <see cref="HighlightEffect"/> on its object blinks.</summary>
    public bool isBlinker;

    /// <summary>It fades in, and doesn't just appear.</summary>
    public bool highlightTransition = true;

    /// <summary>It pulses, as the thing that a mission is about.</summary>
    public bool isObjectiveGradientHighlight;

    /// <summary>The colours of the pulse of what a mission is about.</summary>
    public Gradient objectiveGradient = new();

    /// <summary>How fast the line pulses, in radians a second.</summary>
    public float pulseSpeed = 3;

    /// <summary>The line's colour under the pointer, and while selected.</summary>
    public Colour hoverColor = new(1, 0, 0), selectionColor = new(1, 0, 0);

    /// <summary>While this is on the layer "Fogged" there is no line.</summary>
    public Renderer? foggedRenderer;

    /// <summary>It stands in a menu, where no fog and no turn forbid it.</summary>
    public bool isMenu;

    OutlineGlow? glow;
    HighlightEffect? highlightEffect;
    HighlighterControllerManager? manager;
    bool isSelected, isHovered, isValidTarget, isPreviewed;
    double blinkNext = 1;

    public List<OverrideColour> overrideColours { get; } = [];
    public bool Selected => isSelected;
    public bool Hovered => isHovered;

    public bool IsObjectiveGradientHighlight
    {
        get => isObjectiveGradientHighlight;
        set => Become(ref isObjectiveGradientHighlight, value);
    }

    public Colour GlowColor =>
        !AllowHighlight || IsFogged ? Colour.Clear
        : isObjectiveGradientHighlight ? objectiveGradient.At(((float)Math.Sin(Time.Now * pulseSpeed) + 1) / 2)
        : overrideColours.Count > 0
            ? overrideColours.MaxBy(static laid => laid.priority)!.color * (isHovered ? Colour.White : weak)
        : isPreviewed ? hoverColor
        : isSelected ? selectionColor
        : isHovered ? hoverColor
        : isValidTarget ? hoverColor * weak
        : Colour.Clear;

    public bool IsFogged => foggedRenderer.Alive() && foggedRenderer.Object.Layer == Layers.Find("Fogged");

    /// <summary>The line may be shown: in the player's turn or a cutscene, and where the player sees the thing.</summary>
    public bool AllowHighlight => enabled && (isMenu || (TurnManager.IsPlayersTurn || Cutscene.current.Alive()) && IsOutOfTheFog);

    bool IsOutOfTheFog
    {
        get
        {
            // A door stands in the cell of one side, and is seen from either.
            if (Get<Door>().OrNone() is { } door)
                return door.Doorsteps.Exists(IsSeen);
            using var places = new Borrowed<GridObject>();
            for (var at = Object; at.Alive(); at = at.Parent)
                if (at.Get<GridObject>().OrNone() is { } place)
                    places.Items.Add(place);
            if (places.Items.Count == 0)
                places.Items.AddRange(AllBelow<GridObject>());
            return places.Items.Exists(static place => place.tile.Alive())
                && places.Items.TrueForAll(place => place.tile.OrNone() is not { } tile || IsSeen(tile));
        }
    }

    bool IsSeen(Tile tile) => tile.tileFOW.fowState switch
    {
        TileVisibilityState.Blackout => false,
        TileVisibilityState.Shroud => allowHighlightInShroud,
        _ => true,
    };

    // Most things are never pointed at.
    OutlineGlow Glow => glow = glow.OrNone() ?? OutlineGlow.On(Object);

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        ResetMaterials();
        (manager = HighlighterControllerManager.Instance).HighlightControllers.AddIfNew(this);
    }

    protected override void OnDisable() => GlowOff();
    protected override void OnDestroy() => manager.OrNone()?.HighlightControllers.Remove(this);

    protected override void OnStep()
    {
        if (isObjectiveGradientHighlight)
            UpdateColor(true);
        if (!isBlinker || Time.Now <= blinkNext || Get<HighlightEffect>().OrNone() is not { } blinker)
            return;
        blinker.Highlighted = !blinker.Highlighted;
        blinkNext = Time.Now + blinkSeconds;
    }

    /// <summary>Lays a colour over the line, unless there is one of the same priority. It shows with the next change.</summary>
    public void AddOverrideColour(OverrideColour colour)
    {
        if (!overrideColours.Exists(other => other.priority == colour.priority))
            overrideColours.Add(colour);
    }

    public void RemoveOverrideColour(OverrideColour colour) => overrideColours.RemoveAll(other => other == colour);

    public void OnHoverEnter() => Become(ref isHovered, true);
    public void OnHoverExit() => Become(ref isHovered, false, atOnce: false);
    public void OnSelect() => Become(ref isSelected, true);
    public void OnDeselect() => Become(ref isSelected, false);
    public void OnBecomeValidTarget(TargetConfig.EffectTargetTypes _targetTypes) => Become(ref isValidTarget, true);
    public void OnEndValidTarget() => Become(ref isValidTarget, false);
    public void OnPreview() => Become(ref isPreviewed, true);
    public void OnEndPreview() => Become(ref isPreviewed, false, atOnce: false);
    public void SetObjectiveHighlightTrue() => IsObjectiveGradientHighlight = true;
    public void SetObjectiveHighlightFalse() => IsObjectiveGradientHighlight = false;
    public void OnClick() { }
    public void OnCommand(SceneObject _target) { }
    public void OnGACommand(SceneObject _interactable) { }

    void Become(ref bool state, bool now, bool atOnce = true)
    {
        state = now;
        UpdateColor(atOnce);
    }

    /// <param name="offAtOnce">A line that has no colour any more doesn't fade.</param>
    public void UpdateColor(bool offAtOnce)
    {
        if (!useOldHighlightSystem)
            ShowSelection();
        else if (GlowColor is { A: > 0 } colour)
            GlowOn(colour);
        else if (offAtOnce)
            GlowOff();
        else
            FadeGlowOff();
    }

    void ShowSelection()
    {
        highlightEffect = highlightEffect.OrNone() ?? Get<HighlightEffect>().OrNone()
            ?? Get<EntityAnimationConfig>().OrNone()?.aniController.OrNone()?.Get<HighlightEffect>();
        if (highlightEffect.Alive() && !isBlinker)
            highlightEffect.Highlighted = isSelected;
    }

    public void GlowOn() => GlowOn(GlowColor);
    public void GlowOn(Colour colour) => Glow.Show(colour, highlightTransition, seeThrough);
    public void GlowOff() => glow.OrNone()?.Show(Colour.Clear, fades: false, seeThrough);
    public void FadeGlowOff() => glow.OrNone()?.Show(Colour.Clear, fades: true, seeThrough);

    /// <summary>The figure has changed, and the line with it.</summary>
    public void ResetMaterials() => glow.OrNone()?.FindFigure();
}
