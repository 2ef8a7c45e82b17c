using System.Threading;

/// <summary>Takes in what is heard, as fast as a sound card does, and lets it go.</summary>
sealed class SilentCard : IDisposable
{
    const int beat = 25;

    readonly ManualResetEvent closing = new(false);
    readonly Thread thread;

    public SilentCard()
    {
        Sound.Listen();
        thread = new Thread(Run);
        thread.Start();
    }

    public void Dispose()
    {
        closing.Set();
        thread.Join();
        Sound.Mixer.Audible = false;
    }

    void Run()
    {
        var stereo = new float[Mixer.Rate * beat / 1000 * 2];
        while (!closing.WaitOne(beat))
            Sound.Mixer.Mix(stereo);
    }
}
