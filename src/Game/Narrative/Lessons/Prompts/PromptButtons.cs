/// <summary>Gives a prompt its buttons: back, on, and away with it.</summary>
public sealed class PromptButtons : Component
{
    /// <summary>The opacity of a button that isn't ready.</summary>
    const float unready = 0.35f;

    /// <summary>The bar's template, with the objects "PREVIOUS", "NEXT" and "DISMISS".</summary>
    public SceneObject? promptButtons;

    /// <summary>Types the prompt's text.</summary>
    public TypeWriterEffect? words;

    /// <summary>The button of that name was pressed: back, on, or away.</summary>
    public readonly EventList onPrevious = new(), onNext = new(), onDismiss = new();

    /// <summary>Stops further prompts, or allows them again; no button of the bar raises it.</summary>
    public readonly EventList onSkip = new();

    SceneObject? prompts;

    public Button? PreviousButton { get; private set; }
    public Button? NextButton { get; private set; }
    public Button? DismissButton { get; private set; }

    protected override void OnCreate() => SpawnButtons();

    /// <summary>While the text is typed, "DISMISS" only ends that: it doesn't look ready before.</summary>
    protected override void OnStep() =>
        DismissButton.OrNone()?.Get<CanvasGroup>().OrNone()?.Alpha = words.OrNone() is { textComplete: false } ? unready : 1;

    public void Skip() => onSkip.Raise();

    public void UpdateButtons(bool enablePrevious, bool enableNext)
    {
        SpawnButtons();
        Enable(PreviousButton, enablePrevious);
        Enable(NextButton, enableNext);
    }

    void SpawnButtons()
    {
        if (prompts.Alive() || !promptButtons.Alive())
            return;
        prompts = promptButtons.Copy(Object);
        (prompts.Transform as RectTransform).OrNone()?.Fill();
        PreviousButton = Object.ButtonNamed("PREVIOUS", onPrevious.Raise);
        NextButton = prompts.ButtonNamed("NEXT", onNext.Raise);
        DismissButton = prompts.ButtonNamed("DISMISS", onDismiss.Raise);
        if (Object.Above<FirstChoice>(inactive: true).OrNone() is { } screen)
            screen.control = DismissButton;
    }

    static void Enable(Button? button, bool on)
    {
        if (!button.Alive())
            return;
        button.Interactable = on;
        if (button.Get<Picture>().OrNone() is { } picture)
            (picture.Grey, picture.Tint) = on ? (0, Colour.White) : (1, Colour.White with { A = 0.1f });
    }
}

public static class NamedButtons
{
    /// <summary>The first button at or below the object of that name, which from now on does this too.</summary>
    public static Button? ButtonNamed(this SceneObject bar, string name, Action onClick)
    {
        var button = bar.FindDescendant(name).OrNone()?.Below<Button>(inactive: true);
        button.OrNone()?.OnClick.Add(onClick);
        return button;
    }
}
