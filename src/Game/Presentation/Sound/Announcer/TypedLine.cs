using System.Text;

/// <summary>An announcement, parted into what is read and what steers the typing: "Stay calm.%pause=1% Or run."</summary>
/// <param name="Commands">By the number of letters before them.</param>
public sealed record TypedLine(string Text, ILookup<int, TypedLine.Command> Commands)
{
    /// <summary>A pause of so many seconds, or a pace of so many letters a second.</summary>
    public readonly record struct Command(bool IsPause, string Value);

    public static TypedLine Parse(string written)
    {
        var (text, commands) = (new StringBuilder(), new List<(int At, Command Command)>());
        for (var i = 0; i < written.Length; i++)
        {
            var end = EndOfCommand(written, i);
            var parts = end < 0 ? [""] : written[(i + 1)..end].Replace(" ", "").Split('=');
            if (parts[0] is "pause" or "speed")
                commands.Add((text.Length, new(parts[0] == "pause", parts.GetSafe(1) ?? "")));
            if (parts[0] is "pause" or "speed" or "voffset" or "/voffset")
                i = end;
            else
                text.Append(written[i]);
        }
        return new($"{text}", commands.ToLookup(one => one.At, one => one.Command));
    }

    /// <summary>
    /// The line as far as it is typed. The rest is there but can't be seen, so that no word jumps to the next row.
    /// </summary>
    public string UpTo(int letters) => $"{Text.AsSpan(0, letters)}<color=#ffffff00>{Text.AsSpan(letters)}</color>";

    /// <summary>-1 where none can begin.</summary>
    static int EndOfCommand(string text, int start) => text[start] switch
    {
        '%' => text.IndexOf('%', start + 1),
        '<' when text.IndexOf('>', start) is var end and > 0 && (text[start + 1] == '/' || text[start..end].Contains('=')) => end,
        _ => -1,
    };
}
