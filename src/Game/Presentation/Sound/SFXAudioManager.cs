/// <summary>Remembers the last sound of each unit, and blends between the mixer's moods.</summary>
public sealed class SFXAudioManager : Component
{
    readonly Dictionary<AudioLibrary, AudioSource> lastSources = [];
    readonly Dictionary<Entity, AudioLibrary> lastLibraries = [];

    /// <summary>None where it is quiet.</summary>
    public static SFXAudioManager? Instance { get; private set; }

    protected override void OnCreate() => Instance = this;

    public void AddNewSFX(AudioLibrary _library, AudioSource _source) => lastSources[_library] = _source;
    public void AddNewSFX(Entity _entity, AudioLibrary _library) => lastLibraries[_entity] = _library;

    /// <summary>Cuts a unit short.</summary>
    public void StopSFX(Entity _entity)
    {
        if (lastLibraries.Remove(_entity, out var library) && lastSources.Remove(library, out var source) && source.Alive())
            source.Stop();
    }

    /// <summary>The battle's sounds swell, over so many seconds.</summary>
    public void GameStartTransition(float _time)
    {
        Sound.Blend("GameOver", 0);
        Sound.Blend("Snapshot", _time);
    }

    public void VideoCutsceneTransition(float _time) => Sound.Blend("VideoCutscene", _time);
}
