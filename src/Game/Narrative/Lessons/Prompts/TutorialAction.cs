/// <summary>Shows a prompt, and locks the controls that its step of a lesson wants left alone.</summary>
[GameSave]
public sealed class TutorialAction : GameAction
{
    /// <summary>The controls that are locked when the player opens the prompt again from the list.</summary>
    public TutorialUIRef panelName;

    /// <summary>Says which controls are locked and which shimmer; none locks nothing.</summary>
    public TutorialStep? tutorialStep;

    /// <summary>Put into the panel's object "PICTURE".</summary>
    public Sprite? sprite;

    /// <summary>A term, or the words themselves, for the panel's typewriter.</summary>
    [Term] public string text = "";

    /// <summary>The panel; it begins switched off.</summary>
    public RectTransform? prompt;

    /// <summary>"Tutorials/" and the name by which the list knows it.</summary>
    public string promptTemplatePath = "";

    /// <summary>The platform's stat that <see cref="SaveAPIKey"/> sets.</summary>
    public string statAPIKey = "";

    /// <summary>The prompt was dismissed, or paged away from.</summary>
    public readonly EventList onPanelClosed = new();

    /// <summary>No prompt is left, for the first time since this one came.</summary>
    public readonly EventList onAllPromptsCloseOnce = new();

    [GameSave] bool allPromptsEventOnce;

    List<Control> selectables = [], buttonsToIgnore = [];

    public bool BeenClosedOnce => allPromptsEventOnce;
    public string title => promptTemplatePath.Split('/') is [_, var name, ..] ? name : "";

    protected override void OnAction()
    {
        if (tutorialStep.Alive())
        {
            selectables = tutorialStep.selectablesToDeactivate.Controls();
            buttonsToIgnore = tutorialStep.selectablesToIgnore.Controls();
            TutorialManager.Instance.updateCurrentStep(tutorialStep);
            DeactivateSelectables();
        }
        Tutorial.Instance.OrNone()?.AddPrompt(this, fromList: false);
    }

    /// <param name="scrollView">The player opens it again.</param>
    public void OnAction(bool scrollView)
    {
        selectables = TutorialUIElementsManager.Instance.GetElements(panelName);
        DeactivateSelectables();
        Tutorial.Instance.OrNone()?.AddPrompt(this, scrollView);
    }

    public void DeactivateSelectables()
    {
        selectables.Living().ForEach(control => control.SwitchForLesson(false));
        buttonsToIgnore.Living().ForEach(control => control.SwitchForLesson(true));
    }

    /// <summary>What its step locked shimmers and looks usable; a control that was switched off stays deaf.</summary>
    public void ActivateDisactivatedSelectables() =>
        tutorialStep.OrNone()?.selectablesToDeactivate.Controls().ForEach(control => control.OfferForLesson(true));

    /// <summary>Gives back all that it locked, and nothing shimmers: those controls may lie where no list can name them.</summary>
    public void ReleaseSelectables()
    {
        foreach (var control in selectables.Concat(buttonsToIgnore).Living())
        {
            control.SwitchForLesson(true);
            control.Highlight(false);
        }
    }

    public override void DoDismiss() => Tutorial.Instance.OrNone()?.DismissPopup();
    public void BeginPrompts() => Tutorial.Instance.OrNone()?.BeginPrompts();
    public void DismissActionPromptInGame() => InGameTutorialManager.Instance.OrNone()?.HidePrompt();

    /// <summary>Shows the prompt at once, past the queue.</summary>
    public void DoActionPromptInGame()
    {
        if (!Has(prompt, nameof(prompt)) || InGameTutorialManager.Instance.OrNone() is not { } manager)
            return;
        Fill(prompt);
        manager.ShowPrompt(prompt);
    }

    public void ShowPanel()
    {
        if (!prompt.Alive())
            return;
        Fill(prompt);
        prompt.Object.SetActive(true);
    }

    public void TryAllPromptsEvent()
    {
        if (allPromptsEventOnce)
            return;
        allPromptsEventOnce = true;
        onAllPromptsCloseOnce.Raise();
    }

    public void SaveAPIKey()
    {
        if (statAPIKey != "")
            Achievements.Instance.OrNone()?.UpdateBoolStat(statAPIKey, allPromptsEventOnce);
    }

    protected override void OnEnable()
    {
        LocaliseUtil.AddOnLocaliseEvent(Rewrite);
        Input.WhenDeviceChanged.Add(Follow);
    }

    protected override void OnDisable()
    {
        LocaliseUtil.RemoveOnLocaliseEvent(Rewrite);
        Input.WhenDeviceChanged.Remove(Follow);
    }

    void Follow(Device _) => Rewrite();

    void Rewrite()
    {
        if (text != "" && prompt.OrNone() is { IsActiveAndEnabled: true } open)
            Writer(open).OrNone()?.Reword(LocaliseUtil.LabelText(text));
    }

    static TypeWriterEffect? Writer(RectTransform panel) => panel.Below<TypeWriterEffect>(inactive: true);

    void Fill(RectTransform panel)
    {
        if (text != "")
            Writer(panel).OrNone()?.InitializeEffectWithText(LocaliseUtil.LabelText(text));
        if (sprite is null || panel.Object.FindDescendant("PICTURE").OrNone()?.Get<Picture>().OrNone() is not { } picture)
            return;
        picture.Sprite = sprite;
        picture.Object.SetActive(true);
    }
}
