using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>Brings what the drawing library has to say into our log.</summary>
static unsafe class LibraryLog
{
    public const string NoDriver =
        "The graphics driver can't draw the game, which needs OpenGL 3.3. Install the driver of your graphics card; "
        + "on Debian and Ubuntu, the packages libgl1 and libgl1-mesa-dri draw without one.";

    /// <summary>No driver, one too old, one without the picture's format.</summary>
    static readonly string[] driverErrors = ["GLFW: Error: 65542", "GLFW: Error: 65543", "GLFW: Error: 65545"];

    static readonly string[] chatter = ["GLFW: Error", "AUDIO: ", "STREAM: ", "miniaudio: "];

    public static void Listen()
    {
        // Only its chatter while the window opens names the graphics card.
        Raylib.SetTraceLogLevel(TraceLogLevel.Info);
        Raylib.SetTraceLogCallback(&Hear);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Hear(int level, sbyte* format, sbyte* values)
    {
        var line = Logging.GetLogMessage((nint)format, (nint)values);
        if (level < (int)TraceLogLevel.Warning)
        {
            Note(line.Split(':', 2, StringSplitOptions.TrimEntries));
            return;
        }
        // After these the library would go on and crash.
        if (line == "GLFW: Failed to initialize GLFW")
            Desktop.GiveUp("There is no display to open the window on. Start the game from a desktop; "
                + "on a Linux machine without one, install xvfb and start it with: xvfb-run -a");
        if (Array.Exists(driverErrors, error => line.StartsWith(error, StringComparison.Ordinal)))
            Desktop.GiveUp(NoDriver);
        // Its reports on the way there would only hide the sentence above, or the one that there is no sound.
        if (!Array.Exists(chatter, start => line.StartsWith(start, StringComparison.Ordinal)))
            Log.Warning(line);
    }

    static void Note(string[] fact)
    {
        if (fact is ["> Renderer", var card])
            Screen.GraphicsCard = card;
        else if (fact is ["> Version", var version])
            Screen.GraphicsApi = $"OpenGL {version}";
    }
}
