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
        source.Pitch = startPitch * (Time.Scale == 0 || CutsceneManager.IsCutsceneSkipping ? 1 : Time.Scale);
}
