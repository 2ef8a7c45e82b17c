using Tarnwick.Utils;

/// <summary>The text of a command: whom it means, and one more word. "Actor1 Salute", "Animation0".</summary>
public readonly record struct AnimationEventInfo(string actor, string? animationState)
{
    /// <summary>-1 where it names no actor.</summary>
    public int ActorIndex => Number("Actor", "actor");

    /// <summary>-1 where it names no part of the scene.</summary>
    public int AnimationIndex => Number("Animation", "animation");

    public static AnimationEventInfo Parse(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return new(words.FirstOrDefault(""), words.GetSafe(1));
    }

    /// <summary>"Actor0 %Two Words%": what stands between the signs.</summary>
    public static string AbilityName(string text) => text.Split('%') is [_, var name, _, ..] ? name : "";

    int Number(params string[] keyword) =>
        keyword.Any(actor.Contains) && actor.Split(keyword, StringSplitOptions.RemoveEmptyEntries) is [.., var last]
            ? StringParse.ToInt(last)
            : -1;
}
