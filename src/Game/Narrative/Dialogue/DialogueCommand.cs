using Tarnwick.Utils;

/// <summary>One step of a dialogue.</summary>
public abstract class DialogueCommand
{
    protected const string actorWord = "Actor";

    /// <summary>The line's term, or the wait's seconds.</summary>
    [GameSave] public string data = "";
    [GameSave] List<Entity>? overrideEntityActors;
    [GameSave] public List<Entity> spokenEntityActors = [];

    /// <summary>The turn in which its dialogue came to it.</summary>
    [GameSave] public int turnStarted = -1;

    public DialoguePool? pool { get; set; }

    public void SetOverrideActors(List<Entity>? actors) => overrideEntityActors = actors;

    public DialogueCommand Copy()
    {
        var copy = (DialogueCommand)MemberwiseClone();
        copy.spokenEntityActors = [];
        return copy;
    }

    public virtual IEnumerator DoCommand()
    {
        Perform();
        yield break;
    }

    /// <summary>The actors that a text such as "Actor1, Actor0" names: those that were cast, in that order.</summary>
    public List<Entity> FindEntityActors(string actors) => overrideEntityActors is not { } cast ? [] :
    [
        .. actors.Replace(" ", "").Split(',').Where(name => name.Contains(actorWord))
            .Select(name => StringParse.ToInt(name.Replace(actorWord, "")))
            .Where(index => index >= 0 && index < cast.Count).Select(index => cast[index]),
    ];

    public static void HideBubbles(IEnumerable<Entity> speakers)
    {
        foreach (var speaker in speakers)
            speaker.OrNone()?.uiInfo.OrNone()?.HideCurrentBubble();
    }

    /// <summary>All that a step does which takes no time.</summary>
    protected virtual void Perform() { }
}

/// <summary>Waits, unless the dialogue is interrupted.</summary>
public sealed class DelayCommand : DialogueCommand
{
    public override IEnumerator DoCommand()
    {
        for (var left = StringParse.ToFloat(data); left > 0 && pool is not { IsInterrupted: true }; left -= Time.Step)
            yield return null;
    }
}

/// <summary>Takes actors' bubbles away before the dialogue's end does.</summary>
public sealed class HideBubbleCommand : DialogueCommand
{
    [GameSave] public string actorNames = "";

    protected override void Perform() => HideBubbles(FindEntityActors(actorNames));
}
