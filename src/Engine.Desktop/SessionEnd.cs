using System.Runtime.InteropServices;
using ManualResetEvent = System.Threading.ManualResetEvent;

namespace Engine;

/// <summary>
/// A shutdown or a logout closes the window, as the player does. Nobody is there to read what it may ask, so it is closed once a
/// second until the program ends.
/// </summary>
sealed class SessionEnd : IDisposable
{
    readonly PosixSignalRegistration[] signals;
    readonly ManualResetEvent begun = new(false);
    double next;

    public SessionEnd() => signals = [Heed(PosixSignal.SIGTERM), Heed(PosixSignal.SIGHUP)];

    /// <summary>Sleeps meanwhile.</summary>
    public bool BeginsWithin(int milliseconds) => begun.WaitOne(milliseconds);

    /// <summary>Asked once a frame.</summary>
    public bool IsClosing()
    {
        if (!BeginsWithin(0) || Time.RealNow < next)
            return false;
        next = Time.RealNow + 1;
        return true;
    }

    public void Dispose() => Array.ForEach(signals, static signal => signal.Dispose());

    PosixSignalRegistration Heed(PosixSignal signal) => PosixSignalRegistration.Create(signal, sent => sent.Cancel = begun.Set());
}
