/// <summary>A loop that swells while a state lasts: a motor that runs while its wearer walks.</summary>
public sealed class Mec_MovementAudio : StateBehaviour
{
    /// <summary>The loop that is played.</summary>
    public AudioLibrary? movementAudLib;

    /// <summary>How much louder the loop gets in a second.</summary>
    public float volIncreasePerSec = 0.1f;

    AudioSource? playingSource;

    protected override void OnEnter(Animator animator, string state)
    {
        OnExit(animator, state);
        if ((playingSource = movementAudLib.OrNone()?.PlayClip(animator.Transform.Position)).OrNone() is not { } source)
            return;
        source.Volume = 0;
        source.Object.SetParent(animator.Object);
    }

    protected override void OnStep(Animator animator, string state)
    {
        if (playingSource.Alive())
            playingSource.Volume = MathF.Min(playingSource.Volume + volIncreasePerSec * Time.Step, 1);
    }

    protected override void OnExit(Animator animator, string state)
    {
        if (playingSource.OrNone() is not { } source)
            return;
        playingSource = null;
        source.Stop();
        source.Object.Destroy();
        SFXAudioManager.Instance.OrNone()?.ClearSound(movementAudLib!.name, source);
    }
}
