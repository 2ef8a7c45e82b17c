/// <summary>Lets the sound beside it rise and fall with the speed of the game.</summary>
public sealed class PitchTimeController : Component
{
    AudioSource source = null!;
    float startPitch = 1;

    protected override void OnCreate()
    {
        source = Get<AudioSource>()!;
        startPitch = source.Pitch;
    }

    protected override void OnStep() =>
        source.Pitch = startPitch * (Time.Scale == 0 || Cutscene.current.OrNone() is { skipping: true } ? 1 : Time.Scale);
}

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
