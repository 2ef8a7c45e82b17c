// Saves keep the parts of a cue as members of its command, in this order: so each of the two declares them.

/// <summary>A cue without words.</summary>
public sealed class AnimationCommand : DialogueCommand
{
    [GameSave] public string actorName = "", animation = "";
    [GameSave] float numericalValue = Cue.NoNumber;
    [GameSave] bool boolValue;
    [GameSave] AnimationCommandType aniCommand;

    public void ParseMessageAnimation(string text) => (animation, numericalValue, boolValue, aniCommand) = Cue.Parse(text);

    protected override void Perform() =>
        new Cue(animation, numericalValue, boolValue, aniCommand).GiveTo(FindEntityActors(actorName).FirstOrDefault());
}

/// <summary>A line: in an actor's bubble, or over the loudspeakers when it names none. Nobody waits for it to be read.</summary>
public sealed class MessageCommand : DialogueCommand
{
    const float usualSeconds = 20;

    [GameSave] public string timeOnScreen = "", emotion = "", actorName = "", animation = "";
    [GameSave] float numericalValue = Cue.NoNumber;
    [GameSave] bool boolValue;
    [GameSave] AnimationCommandType aniCommand;

    /// <summary>Only saves hold it: the turn that counts is its dialogue's.</summary>
    [GameSave] public TurnManager.TurnType turnAllowed;

    public bool IsAnnounced => !actorName.Contains(actorWord);

    public void ParseMessageAnimation(string text) => (animation, numericalValue, boolValue, aniCommand) = Cue.Parse(text);

    protected override void Perform()
    {
        if (IsAnnounced)
            Announcements.Instance.OrNone()?.AddPAMessage(this);
        else if (FindEntityActors(actorName).FirstOrDefault().OrNone() is { } speaker && speaker.uiInfo.Alive())
        {
            var seconds = float.TryParse(timeOnScreen, out var given) ? given : usualSeconds;
            speaker.uiInfo.ShowSpeechBubble(data, Colour.White, seconds);
            spokenEntityActors.AddIfNew(speaker);
            speaker.entAudio.OrNone()?.PlayMumbletalk(emotion);
            new Cue(animation, numericalValue, boolValue, aniCommand).GiveTo(speaker);
        }
    }
}
