/// <summary>Spreads sounds over the grid to who can hear them.</summary>
public sealed class HearingSystem : Component
{
    /// <summary>How far a sound carries; the system's table says what each means.</summary>
    public enum SoundRangeEnum { SoundMade, Range2, Range3, Range4, Range5, Door1, Door2, Door3, NoSound }

    public enum SoundType { Standard, Investigatable }

    /// <summary>None where nobody listens.</summary>
    public static HearingSystem? Instance { get; private set; }

    protected override void OnCreate() => Instance = this;

    /// <param name="triggeringEnt">Who caused it, and doesn't hear it.</param>
    public void MakeSound(SceneObject producer, Vector3 source, Entity? triggeringEnt, SoundType soundType,
        SoundRangeEnum soundRangeEnum, Tile? sourceTile = null) { }

    /// <summary>Shows how far a sound would carry; none for one that doesn't. Whoever asks destroys it.</summary>
    public SceneObject? GenerateSoundPreview(SceneObject producer, Vector3 position, SoundType soundType,
        SoundRangeEnum soundRangeEnum) => null;
}
