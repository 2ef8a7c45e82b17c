/// <summary>A row in the list of the prompts that the player has seen.</summary>
public sealed class TutorialListEntry : Icon
{
    /// <summary>Shows the prompt's title.</summary>
    public Label? tutorialName;

    /// <summary>Opens the prompt again.</summary>
    public Button? viewTutorial;

    public TutorialAction? Tutorial => (Data as TutorialAction).OrNone();

    public override void Refresh()
    {
        if (!Tutorial.Alive())
            return;
        // One without a name goes by its heading, whose term lies below its text's.
        tutorialName.Show(Tutorial.title is { Length: > 0 } name ? name : LocaliseUtil.GetTerm($"{Tutorial.text}/title"));
        viewTutorial.OrNone()?.OnClick.Remove(ViewTutorial);
        viewTutorial.OrNone()?.OnClick.Add(ViewTutorial);
    }

    public void ViewTutorial() => Tutorial.OrNone()?.OnAction(scrollView: true);
}

/// <summary>Lets the player read the prompts again that have come in this scene.</summary>
public sealed class TutorialHistory : Component
{
    /// <summary>A row for each prompt that has come.</summary>
    public TutorialListUpdated list = null!;

    /// <summary>Leads to the list, once there is something in it.</summary>
    public SceneObject opener = null!;

    protected override void OnEnable()
    {
        // Those that the player has seen in other scenes have no panel here.
        var shown = Tutorial.Instance.OrNone()?.allTutorials.Living().FindAll(static action => action.prompt.Alive()) ?? [];
        list.Items = shown;
        opener.SetActive(shown.Count > 0);
    }
}
