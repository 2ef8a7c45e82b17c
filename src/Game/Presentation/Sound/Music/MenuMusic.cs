/// <summary>The piece beside it goes on from screen to screen, and gives way to a battle's.</summary>
public sealed class MenuMusic : Component
{
    static MenuMusic? instance;

    /// <summary>Real seconds in which it goes.</summary>
    public float fadeTime = 2;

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
        var isBattle = BackgroundMusicManager.Instance.Alive();
        source.Volume = Maths.MoveToward(source.Volume, isBattle ? 0 : fullVolume, fullVolume * Time.RealStep / fadeTime);
        if (source.Volume == 0)
            Object.Destroy();
    }
}
