/// <summary>Goes off when a certain wave arrives.</summary>
public sealed class WaveCheckTrigger : EnabledTrigger
{
    /// <summary>The number of the wave, from 1.</summary>
    public int value;

    protected override void StartListening() => Listen(Bus.onWaveSpawn, TriggerCheck);

    public void TriggerCheck(Wave wave)
    {
        if (wave.currentWaveNumber + 1 == value)
            SetOffIfActive();
    }
}
