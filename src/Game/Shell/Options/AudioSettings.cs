/// <summary>The player's volumes, from 0 to 100, and whether all is silent. They are kept between runs.</summary>
public static class AudioSettings
{
    public enum AudioVolume { Master, Music, SFX, UI }

    const float usualVolume = 75;

    static readonly Preference<int> mute = new("Audio/mute", 0);

    public static bool GetMuteState() => mute.Value != 0;
    public static float GetVolume(AudioVolume channel) => Stored(channel).Value;
    public static void SetMute(bool isMuted) => Sound.SetState(isMuted ? "Mute" : "Unmute");

    public static void SaveAndUpdateVolumeSetting(AudioVolume channel, float value)
    {
        Sound.SetParameter(Parameter(channel), value);
        Stored(channel).Value = value;
    }

    public static void SaveAndUpdateMuteState(bool isMuted)
    {
        SetMute(isMuted);
        mute.Value = isMuted ? 1 : 0;
    }

    public static void Load()
    {
        SetMute(GetMuteState());
        foreach (var channel in Enum.GetValues<AudioVolume>())
            Sound.SetParameter(Parameter(channel), GetVolume(channel));
    }

    static string Parameter(AudioVolume channel) => $"RTPC_{channel}Volume";
    static Preference<float> Stored(AudioVolume channel) => new($"Audio/{Parameter(channel)}", usualVolume);
}
