/// <summary>Starts the loop beside it after a while of its own, so that copies of one prop don't sound in step.</summary>
public sealed class PlayDelayed : Component
{
    protected override void OnCreate()
    {
        if (Get<AudioSource>().OrNone() is not { Clip: { } clip } source)
            return;
        source.Delay = Whim.Between(0, (float)clip.Length);
        source.Play();
    }
}
