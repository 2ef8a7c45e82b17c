/// <summary>Changes the music for the boss of every tenth wave, and back after every fifth. It never goes off itself.</summary>
public sealed class WaveAudioTrigger : EnabledTrigger
{
    const int usualMusic = 0, bossMusic = 3;

    /// <summary>Who plays the level's music.</summary>
    public LevelAudio? audio;

    /// <summary>The first is the usual music, the fourth the boss's.</summary>
    public List<AudioLibrary> audiosList = [];

    protected override void StartListening() => Listen(Bus.onWaveSpawn, TriggerCheck);

    public void TriggerCheck(Wave wave)
    {
        var number = wave.currentWaveNumber + 1;
        if (wave.IsBossWave ? number % 10 != 0 : number % 5 != 1)
            return;
        var entry = wave.IsBossWave ? bossMusic : usualMusic;
        var music = audiosList.GetSafe(entry);
        if (Has(audio, nameof(audio)) && Has(music, $"entry {entry + 1} in {nameof(audiosList)}"))
            audio.ChangeMusic(music);
    }
}
