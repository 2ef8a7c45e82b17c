/// <summary>The piece beside it goes on from screen to screen, and gives way to a battle's.</summary>
public sealed class MenuMusic : Component
{
    const float fadeSeconds = 2;

    static MenuMusic? instance;

    AudioSource source = null!;
    float fullVolume;

    protected override void OnCreate()
    {
        if (!TheOne.FirstWins(ref instance, this))
            return;
        Object.Survive();
        source = Get<AudioSource>()!;
        fullVolume = source.Volume;
    }

    protected override void OnStep()
    {
        var isBattle = BackgroundMusicManager.Instance.Alive() && !InitialisationManager.IsLoadingActive;
        source.Volume = Maths.MoveToward(source.Volume, isBattle ? 0 : fullVolume, fullVolume * Time.RealStep / fadeSeconds);
        if (source.Volume == 0)
            Object.Destroy();
    }
}
