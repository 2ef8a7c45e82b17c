/// <summary>Knows every outline of the battle.</summary>
public sealed class HighlighterControllerManager : Component
{
    static HighlighterControllerManager? hcm;

    /// <summary>Made when somebody asks.</summary>
    public static HighlighterControllerManager Instance => TheOne.WhenAsked(ref hcm, "HighlightControllerManager");

    public List<HighlighterController> HighlightControllers { get; } = [];

    protected override void OnCreate() => TheOne.FirstWins(ref hcm, this);
}

/// <summary>While a key is held, all that can be used glows.</summary>
public sealed class HighlightInteractables : Component
{
    static HighlightInteractables? hi;

    /// <summary>The key that makes all that can be used glow.</summary>
    public Key revealInteractablesKey = Key.LeftShift;

    bool isRevealing;

    public static HighlightInteractables? Instance => hi;

    public bool ShouldPerformHighlight => Input.Held(revealInteractablesKey) && Moment.IsPlayers;

    protected override void OnCreate() => TheOne.FirstWins(ref hi, this);

    protected override void OnStep()
    {
        var wasRevealing = isRevealing;
        isRevealing = ShouldPerformHighlight;
        if (!isRevealing && !wasRevealing)
            return;
        foreach (var outline in HighlighterControllerManager.Instance.HighlightControllers)
            if (isRevealing)
                outline.OnPreview();
            else
                outline.OnEndPreview();
    }
}
