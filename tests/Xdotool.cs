using System.Diagnostics;

/// <summary>Real clicks and keys, through the display.</summary>
static class Xdotool
{
    /// <summary>As its own manual writes them: "mousemove 10 20 click 1".</summary>
    public static void Send(string commands) => Assert.True(Succeeds(commands), $"xdotool refused: {commands}");

    /// <summary>From the window's top left corner. Does nothing while there is no window of that title.</summary>
    public static void Click(string title, int x, int y)
    {
        if (Succeeds($"search --onlyvisible --name ^{title}$ mousemove --window %1 {x} {y}"))
            Send("click 1");
    }

    static bool Succeeds(string commands)
    {
        using var sender = Process.Start("xdotool", commands);
        sender.WaitForExit();
        return sender.ExitCode == 0;
    }
}
