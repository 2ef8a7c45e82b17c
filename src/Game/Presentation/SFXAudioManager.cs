/// <summary>Remembers the last sound of each unit, and blends between the mixer's moods.</summary>
public sealed class SFXAudioManager : Component
{
    /// <summary>None where it is quiet.</summary>
    public static SFXAudioManager? Instance { get; private set; }

    protected override void OnCreate() => Instance = this;

    public void AddNewSFX(Entity _entity, AudioLibrary _library) { }
    public void StopSFX(Entity _entity) { }
    public void GameStartTransition(float _time) { }
}
