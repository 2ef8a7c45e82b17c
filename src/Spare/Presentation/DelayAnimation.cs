/// <summary>Starts the clip player beside it after a while.</summary>
public sealed class DelayAnimation : Component
{
    /// <summary>Seconds until the player starts.</summary>
    public float timeToWait;

    protected override void OnFirstStep() => Run(PlayLater());

    IEnumerator PlayLater()
    {
        if (timeToWait > 0)
            yield return Wait.Seconds(timeToWait);
        Get<ClipPlayer>().OrNone()?.Play();
    }
}
