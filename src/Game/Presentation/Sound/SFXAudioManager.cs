using System.Runtime.CompilerServices;

/// <summary>Keeps the books of a battle's sounds: stops them by name, clears them away, and changes the mood of the mix.</summary>
public sealed class SFXAudioManager : GameBehaviour
{
    /// <summary>A source stays this long after its clip has ended.</summary>
    public const float SecondsToRingOut = 0.5f;

    const string Usual = "Snapshot", GameOver = "GameOver";

    /// <summary>A sound that will end by itself. One begun in a pause is timed by the real clock.</summary>
    record struct Ending(string Name, AudioSource Source, float SecondsLeft, bool InRealTime);

    readonly Dictionary<string, AudioSource?> mostRecentLibraryRefence = [];
    readonly ConditionalWeakTable<Entity, AudioSource> entitySoundRefs = [];
    readonly List<Ending> endings = [];

    /// <summary>None outside a battle.</summary>
    public static SFXAudioManager? Instance { get; private set; }

    /// <summary>Holds the sources that belong to nobody else.</summary>
    public SceneObject? LevelAudioParent { get; set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    // The mix is the whole run's, and the menus must not inherit the hush of a movie or a skip.
    protected override void OnDestroy()
    {
        if (Instance == this)
            Sound.Blend(Usual, 0);
    }

    public void Adopt(AudioSource source)
    {
        if (!LevelAudioParent.Alive())
            LevelAudioParent = new SceneObject("AudioParent");
        source.Object.SetParent(LevelAudioParent);
    }

    public void AddNewSFX(AudioLibrary library, AudioSource source) => mostRecentLibraryRefence[library.name] = source;

    /// <summary>
    /// Lists a unit's sound by its source, and not by its library's name, which the unit shares with all of its kind.
    /// </summary>
    public void AddNewSFX(Entity entity, AudioSource source) => entitySoundRefs.AddOrUpdate(entity, source);

    /// <summary>Cuts a unit short.</summary>
    public void StopSFX(Entity entity)
    {
        if (entitySoundRefs.Remove(entity, out var source))
            source.OrNone()?.Stop();
    }

    /// <summary>Stops the latest sound of the library with this name.</summary>
    public void StopSFX(string name) => mostRecentLibraryRefence.GetValueOrDefault(name).OrNone()?.Stop();

    public void ClearSound(string name, AudioSource source)
    {
        if (mostRecentLibraryRefence.GetValueOrDefault(name) == source)
            mostRecentLibraryRefence[name] = null;
    }

    public void ScheduleSFXRemoval(string name, AudioSource source) =>
        endings.Add(new Ending(name, source, source.Duration, InRealTime: Time.Scale == 0));

    protected override void OnStep()
    {
        var music = BackgroundMusicManager.Instance.OrNone();
        for (var i = endings.Count - 1; i >= 0; i--)
        {
            var ending = endings[i];
            ending.SecondsLeft -= ending.InRealTime ? Time.RealStep : Time.Step;
            endings[i] = ending;
            // A piece takes its own time, however fast the battle runs.
            var isPiece = music.Alive() && music.CurrentMusicAudSource == ending.Source && ending.Source.Alive();
            if (isPiece ? ending.Source.Playing : ending.SecondsLeft > 0)
                continue;
            endings.RemoveAt(i);
            if (isPiece)
                music!.OnPieceEnded();
            ClearSound(ending.Name, ending.Source);
            ending.Source.OrNone()?.Object.DestroyAfter(SecondsToRingOut);
        }
    }

    public void SetVolume(string parameter, float value) => Sound.SetParameter(parameter, value);

    /// <summary>Lets the battle's sounds come back, over so many real seconds.</summary>
    public void GameStartTransition(float time) => Sound.Blend(Usual, time);

    public void GameOverTransition(float time) => Sound.Blend(GameOver, time);
    public void SkipCutsceneTransition(float time) => Sound.Blend("SkipCutscene", time);
    public void VideoCutsceneTransition(float time) => Sound.Blend("VideoCutscene", time);

    /// <summary>Changes the mood of the mix. A name that the mix doesn't have changes nothing.</summary>
    public void TransitionToSnapshot(string name)
    {
        if (Sound.HasSnapshot(name))
            Sound.Blend(name, 1);
    }
}
