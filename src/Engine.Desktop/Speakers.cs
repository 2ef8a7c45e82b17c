using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using static Raylib_cs.Raylib;
using AutoResetEvent = System.Threading.AutoResetEvent;
using Thread = System.Threading.Thread;
using ThreadPriority = System.Threading.ThreadPriority;

namespace Engine;

/// <summary>
/// The sound card: one stream, kept full by a thread of its own. The card's thread only copies: were it to run our code, it
/// would stand still whenever garbage is collected.
/// </summary>
static unsafe class Speakers
{
    /// <summary>Samples in each half of the stream. More would bridge longer gaps, and let a click be heard later.</summary>
    const int Half = 1200;

    static readonly AutoResetEvent closing = new(false);
    static Thread? feeder;

    public static void Open()
    {
        // What is said below in one line the libraries would tell in thirty.
        SetTraceLogLevel(TraceLogLevel.None);
        HushAlsa();
        InitAudioDevice();
        SetTraceLogLevel(TraceLogLevel.Warning);
        if (!IsAudioDeviceReady())
        {
            Log.Warning("There is no sound device: the game plays on in silence.");
            return;
        }
        Sound.Listen();
        feeder = new Thread(Feed) { Name = "Sound", IsBackground = true, Priority = ThreadPriority.Highest };
        feeder.Start();
    }

    public static void Close()
    {
        if (feeder == null)
            return;
        closing.Set();
        feeder.Join();
        feeder = null;
        CloseAudioDevice();
    }

    static void Feed()
    {
        SetAudioStreamBufferSizeDefault(Half);
        var stream = LoadAudioStream(Mixer.Rate, 32, 2);
        var samples = new float[Half * 2];
        PlayAudioStream(stream);
        while (!closing.WaitOne(4))
            if (IsAudioStreamProcessed(stream))
            {
                Sound.Mixer.Mix(samples);
                fixed (float* first = samples)
                    UpdateAudioStream(stream, first, Half);
            }
        UnloadAudioStream(stream);
    }

    /// <summary>Linux's sound library writes each of its attempts to the console, unless somebody else hears of them.</summary>
    static void HushAlsa()
    {
        if (NativeLibrary.TryLoad("libasound.so.2", out var library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var setHandler))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, int, nint, int, nint, void>, int>)setHandler)(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore(nint file, int line, nint function, int error, nint format) { }
}
