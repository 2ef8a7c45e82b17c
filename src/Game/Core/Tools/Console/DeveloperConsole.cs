using System.Collections.Concurrent;

namespace Tarnwick;

/// <summary>A line for <see cref="Command"/>s, with their answers above it. It is open as long as it has the keys.</summary>
public sealed class DeveloperConsole : Component
{
    const int mostLines = 9;

    /// <summary>Without this it removes itself: it is not for players.</summary>
    public static bool isAllowed;

    /// <summary>The key that opens and closes the console.</summary>
    public Key key = Key.F1;

    /// <summary>All that is seen of the console.</summary>
    public SceneObject panel = null!;

    /// <summary>Takes the commands; ";" parts several.</summary>
    public InputField line = null!;

    /// <summary>Shows what the commands answer, and all warnings and errors. Its first text is the help.</summary>
    public Label answers = null!;

    // Other threads write to the log too.
    readonly ConcurrentQueue<string> heard = [];
    readonly List<string> shown = [], history = [];
    int recalled;
    bool isSending;

    protected override void OnCreate()
    {
        if (!isAllowed)
        {
            Object.Destroy();
            return;
        }
        shown.AddRange(answers.Text.TrimEnd().Split('\n'));
        line.OnEnter.Add(Enter);
        Log.Written += Hear;
    }

    protected override void OnDestroy() => Log.Written -= Hear;

    protected override void OnStep()
    {
        var isOpen = Interface.Selected == line.Object != Input.Pressed(key);
        panel.SetActive(isOpen);
        if (isOpen != (Interface.Selected == line.Object))
            Interface.Select(isOpen ? line.Object : null);
        if (isOpen && Input.Pressed(Key.Up))
            Recall(recalled - 1);
        if (isOpen && Input.Pressed(Key.Down))
            Recall(recalled + 1);
        while (heard.TryDequeue(out var answer))
            Show(answer);
    }

    void Enter(string text)
    {
        line.Text = "";
        line.Select();
        if (text.Trim() == "")
            return;
        history.Add(text);
        recalled = history.Count;
        isSending = true;
        foreach (var command in text.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            Send(command);
        isSending = false;
    }

    void Send(string command)
    {
        heard.Enqueue($"> {command}");
        try
        {
            Command.Send(command);
        }
        catch (Exception exception)
        {
            Log.Warning(exception.GetBaseException().Message);
        }
    }

    void Hear(LogKind kind, string text)
    {
        if (kind != LogKind.Info || isSending && !Command.IsRemark(text))
            heard.Enqueue(text.Split('\n')[0]);
    }

    void Recall(int index)
    {
        recalled = Math.Clamp(index, 0, history.Count);
        line.Text = history.GetSafe(recalled) ?? "";
        // Puts the caret at the end.
        line.OnSelect();
    }

    void Show(string answer)
    {
        shown.Add(answer);
        answers.Text = string.Join('\n', shown.TakeLast(mostLines));
        if (shown.Count > mostLines)
            shown.RemoveAt(0);
    }
}
