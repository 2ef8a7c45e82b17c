using System.Diagnostics;

/// <summary>Real clicks and keys, through the display.</summary>
static class Xdotool
{
    /// <summary>As its own manual writes them: "mousemove 10 20 click 1".</summary>
    public static void Send(string commands)
    {
        using var sender = Process.Start("xdotool", commands);
        sender.WaitForExit();
        Assert.Equal(0, sender.ExitCode);
    }
}
