/// <summary>The glare that covers the screen when a purge goes off.</summary>
public sealed class PurgeWhiteOut : Component
{
    /// <summary>What covers the screen.</summary>
    public SceneObject? whiteOutPanel;

    /// <summary>Plays on the panel, from the start whenever that is shown.</summary>
    public ClipPlayer? whiteOutAnimation;

    /// <summary>None in a level without a purge.</summary>
    public static PurgeWhiteOut? Instance { get; private set; }

    protected override void OnFirstStep() => Instance = this;

    public void TurnOnWhiteOutPanel()
    {
        whiteOutPanel.OrNone()?.SetActive(false);
        whiteOutAnimation.OrNone()?.enabled = true;
        whiteOutPanel.OrNone()?.SetActive(true);
    }
}
