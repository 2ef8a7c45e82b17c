/// <summary>Gives the slideshow beside it its buttons and a counter, if it has more than one slide.</summary>
public sealed class SlideshowButtons : Component
{
    /// <summary>The template of the buttons, with the objects "PREVIOUS_SLIDE", "NEXT_SLIDE", "PLAY" and "SLIDETEXT".</summary>
    public SceneObject? buttonsTemplate;

    /// <summary>The buttons fill this rectangle.</summary>
    public RectTransform? buttonsParent;

    Slideshow slideshow = null!;
    Label? currentText;

    public Button? PreviousButton { get; private set; }
    public Button? NextButton { get; private set; }
    public Button? PlayButton { get; private set; }
    public bool GeneratedButtons { get; private set; }

    protected override void OnCreate()
    {
        if (Get<Slideshow>().OrNone() is not { SlideTotal: > 1 } beside || !buttonsTemplate.Alive())
            return;
        (slideshow, GeneratedButtons) = (beside, true);
        var buttons = buttonsTemplate.Copy(buttonsParent.OrNone()?.Object.OrNone() ?? Object);
        (buttons.Transform as RectTransform).OrNone()?.Fill();
        PreviousButton = buttons.ButtonNamed("PREVIOUS_SLIDE", slideshow.PreviousSlide);
        NextButton = buttons.ButtonNamed("NEXT_SLIDE", slideshow.NextSlide);
        PlayButton = buttons.ButtonNamed("PLAY", PauseOrResume);
        currentText = buttons.FindDescendant("SLIDETEXT").OrNone()?.Below<Label>(inactive: true);
        slideshow.onSlideChange.Add(UpdateCurrentText);
        slideshow.onPause.Add(UpdatePlayImages);
        slideshow.onResume.Add(UpdatePlayImages);
        UpdateCurrentText();
    }

    protected override void OnEnable()
    {
        UpdatePlayImages();
        Get<SlideshowButtonNavigation>().OrNone()?.SetNavigations();
    }

    public void UpdateCurrentText() => currentText.Show($"{slideshow.CurrentSlideIndex + 1}/{slideshow.SlideTotal}");

    void UpdatePlayImages() =>
        PlayButton.OrNone()?.Above<SlideshowPlayButton>(inactive: true).OrNone()?.UpdateButtonImages(slideshow.Paused);

    void PauseOrResume()
    {
        if (slideshow.Paused)
            slideshow.Resume();
        else
            slideshow.Pause();
    }
}

/// <summary>Shows on a slideshow's button what a press would do.</summary>
public sealed class SlideshowPlayButton : Component
{
    public sealed class States
    {
        /// <summary>What the button shows while it is pointed at, pressed or locked; none keeps its picture.</summary>
        public Sprite? hovered, pressed, locked;
    }

    /// <summary>The button; its face is a picture.</summary>
    public Button? button;

    /// <summary>The button's picture for a slideshow that is halted, and for one that runs.</summary>
    public Sprite? playButtonSprite, pauseButtonSprite;

    /// <summary>The button's further pictures for a slideshow that is halted, and for one that runs.</summary>
    public readonly States playButtonStates = new(), pauseButtonStates = new();

    public void UpdateButtonImages(bool isPaused)
    {
        if (!button.Alive())
            return;
        var (sprite, states) = isPaused ? (playButtonSprite, playButtonStates) : (pauseButtonSprite, pauseButtonStates);
        (button.Face as Picture).OrNone()?.Sprite = sprite;
        (button.HoveredSprite, button.PressedSprite, button.LockedSprite) = (states.hovered, states.pressed, states.locked);
    }
}

/// <summary>Leads a controller between a slideshow's row of buttons and that of its prompt, past those that are locked.</summary>
public sealed class SlideshowButtonNavigation : Component
{
    /// <summary>The slideshow's row of buttons.</summary>
    public SlideshowButtons? slideshowButtons;

    /// <summary>The prompt's row of buttons.</summary>
    public PromptButtons? promptButtons;

    public void SetNavigations()
    {
        if (slideshowButtons.OrNone() is not { GeneratedButtons: true } slides || promptButtons.OrNone() is not { } prompt)
            return;
        var (back, on, dismiss) = (Open(prompt.PreviousButton), Open(prompt.NextButton), prompt.DismissButton);
        var (backChoice, onChoice) = (back.OrNone() ?? dismiss, on.OrNone() ?? dismiss);
        SetNavigation(slides.PreviousButton, backChoice, slides.PlayButton, slides.NextButton);
        SetNavigation(slides.NextButton, dismiss, slides.PreviousButton, slides.PlayButton);
        SetNavigation(slides.PlayButton, onChoice, slides.NextButton, slides.PreviousButton);
        SetNavigation(prompt.PreviousButton, slides.PreviousButton, onChoice, dismiss);
        SetNavigation(dismiss, slides.NextButton, back.OrNone() ?? onChoice, on.OrNone() ?? backChoice);
        SetNavigation(prompt.NextButton, slides.PlayButton, dismiss, backChoice);
    }

    static Button? Open(Button? button) => button.OrNone() is { Interactable: true } ? button : null;

    static void SetNavigation(Button? button, Button? upAndDown, Button? left, Button? right)
    {
        if (button.Alive())
            (button.Up, button.Down, button.Left, button.Right, button.OnlyNamedSides) = (upAndDown, upAndDown, left, right, true);
    }
}
