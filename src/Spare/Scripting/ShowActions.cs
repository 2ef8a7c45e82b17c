/// <summary>Lets lists outline something as if it were selected.</summary>
public sealed class HighlightAction : Component
{
    /// <summary>What is outlined.</summary>
    public SceneObject? target;

    HighlighterController? Outline => target.OrNone()?.Get<HighlighterController>();

    public void OnEnableHighlight() => Outline.OrNone()?.OnSelect();
    public void OnDisableHighlight() => Outline.OrNone()?.OnDeselect();
}

/// <summary>Plays a clip.</summary>
public sealed class PlayAnimationAction : GameAction
{
    /// <summary>The player of the clip.</summary>
    public ClipPlayer? ani;

    /// <summary>The clip's name.</summary>
    public string animationName = "";

    /// <summary>The second list waits for the clip's end.</summary>
    public bool waitForFinish;

    /// <summary>Runs before the clip begins.</summary>
    public readonly EventList preAnimationStart = new();

    /// <summary>Runs after the clip.</summary>
    public readonly EventList onAnimationFinished = new();

    protected override void OnAction()
    {
        if (IsActiveAndEnabled && ani.Alive())
            Run(Play(ani));
    }

    IEnumerator Play(ClipPlayer player)
    {
        preAnimationStart.Raise();
        player.Play(animationName);
        while (waitForFinish && player.Alive() && player.Plays(animationName))
            yield return null;
        onAnimationFinished.Raise();
    }
}

/// <summary>Plays a sound.</summary>
public sealed class PlayAudioAction : GameAction
{
    /// <summary>Its next clip is played, at the world's origin.</summary>
    public AudioLibrary? audioLibrary;

    protected override void OnAction() => audioLibrary.OrNone()?.PlayClip(Vector3.Zero);

    /// <summary>Plays the library on another object instead.</summary>
    public void Play(SceneObject? holder) => holder.OrNone()?.Get<AudioLibrary>().OrNone()?.PlayClip(Vector3.Zero);
}
