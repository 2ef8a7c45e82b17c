using ZORV_HORDE.Environment;

/// <summary>Goes off when a further section of the wave map opens.</summary>
public sealed class SectionUnlockTrigger : EnabledTrigger
{
    protected override void StartListening() => Listen(Bus.onSideUnlocked, UnlockSide);

    public void UnlockSide(Side _side)
    {
        if (_side.Alive())
            SetOffTrigger();
    }
}

/// <summary>Goes off when a certain wave arrives.</summary>
public sealed class WaveCheckTrigger : EnabledTrigger
{
    /// <summary>The number of the wave, from 1.</summary>
    public int value;

    protected override void StartListening() => Listen(Bus.onWaveSpawn, TriggerCheck);

    public void TriggerCheck(Wave _wave)
    {
        if (_wave.currentWaveNumber + 1 == value)
            SetOffIfActive();
    }
}

/// <summary>Changes the music for the boss of every tenth wave, and back after every fifth. It never goes off itself.</summary>
public sealed class WaveAudioTrigger : EnabledTrigger
{
    const int usualMusic = 0, bossMusic = 3;

    /// <summary>Who plays the level's music.</summary>
    public LevelAudio? audio;

    /// <summary>The first is the usual music, the fourth the boss's.</summary>
    public List<AudioLibrary> audiosList = [];

    protected override void StartListening() => Listen(Bus.onWaveSpawn, TriggerCheck);

    public void TriggerCheck(Wave _wave)
    {
        var number = _wave.currentWaveNumber + 1;
        if (_wave.IsBossWave ? number % 10 != 0 : number % 5 != 1)
            return;
        var entry = _wave.IsBossWave ? bossMusic : usualMusic;
        var music = audiosList.GetSafe(entry);
        if (Has(audio, nameof(audio)) && Has(music, $"entry {entry + 1} in {nameof(audiosList)}"))
            audio.ChangeMusic(music);
    }
}
