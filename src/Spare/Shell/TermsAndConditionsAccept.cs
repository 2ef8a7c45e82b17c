/// <summary>Lets the player on once they have read the terms to their end, and never asks again.</summary>
public sealed class TermsAndConditionsAccept : Component
{
    static readonly Preference<int> accepted = new("Accepted", 0);

    /// <summary>Holds the text.</summary>
    public SceneObject? TermsCanvas;

    /// <summary>The text's bar.</summary>
    public ScrollBar? VScroll;

    /// <summary>Appears at the text's end.</summary>
    public SceneObject? TermsButton;

    /// <summary>The scene that follows.</summary>
    public string NextScene = "";

    public void OnAccept()
    {
        accepted.Value = 1;
        LoadNextScene();
    }

    public void LoadNextScene() => Scenes.Load(NextScene);

    protected override void OnFirstStep()
    {
        if (accepted.Exists)
            LoadNextScene();
        else
            Run(Ask());
    }

    IEnumerator Ask()
    {
        TermsCanvas.OrNone()?.SetActive(true);
        yield return Wait.Until(() => VScroll.Alive() && VScroll.Value <= float.Epsilon);
        TermsButton.OrNone()?.SetActive(true);
    }
}
