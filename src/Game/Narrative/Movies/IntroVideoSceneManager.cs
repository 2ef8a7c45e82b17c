/// <summary>Plays a movie whose end does just what skipping it does.</summary>
public sealed class IntroVideoSceneManager : Component
{
    /// <summary>Shows the movie.</summary>
    public MoviePlayer videoPlayer = null!;

    /// <summary>Leads on from the movie; its end presses it too.</summary>
    public Button skipButton = null!;

    protected override void OnFirstStep()
    {
        videoPlayer.onEnd.Add(skipButton.OnClick.Raise);
        videoPlayer.Play();
    }

    /// <summary>
    /// By the key that skips every film, but not while he presses it for the load to end. A controller has its way back for that.
    /// </summary>
    protected override void OnStep()
    {
        if (!PlayerBindings.IsController && Interface.IsSeen && PlayerBindings.Instance.playerActions.skipCutscene.Pressed)
            skipButton.Click();
    }
}
