static class Sounds
{
    /// <summary>A library that bears the name of its first clip.</summary>
    public static AudioLibrary Library(params string[] clips)
    {
        var library = new SceneObject("Sounds").Add<AudioLibrary>();
        (library.name, library.clips) = (clips.FirstOrDefault(""), [.. clips.Select(Clip)]);
        return library;
    }

    public static AudioClip Clip(string name) => Content.Get<AudioClip>($"sounds/{name}");

    /// <summary>What each ear hears of it.</summary>
    public static (float[] Left, float[] Right) Waves(this Samples sound) =>
        (Wave(sound.Left, sound.Volumes.Left), Wave(sound.Right, sound.Volumes.Right));

    static float[] Wave(Tape tape, float volume)
    {
        var wave = new short[tape.Length];
        tape.Read(1, wave);
        return Array.ConvertAll(wave, sample => sample * volume / short.MaxValue);
    }

    /// <summary>The sources that play this clip now.</summary>
    public static List<AudioSource> Playing(string clip) =>
        [.. Scenes.All<AudioSource>().Where(source => source.Playing && source.Clip == Clip(clip))];

    /// <summary>The clips of the events that run now.</summary>
    public static List<AudioClip> Voices => [.. Sound.Mixer.Voices.Where(voice => voice.Playing).Select(voice => voice.Clip)];
}
