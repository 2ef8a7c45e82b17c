/// <summary>A step that can set a parameter of an actor's animator: "Wave", "Sitting true", "Mood 2".</summary>
public abstract class CueCommand : DialogueCommand
{
    public enum AnimationCommandType { Trigger, SetNumberValue, SetBool }

    const float triggerSeconds = 3;

    /// <summary>The first of these who was cast.</summary>
    [GameSave] public string actorName = "";
    [GameSave] public string animation = "";
    [GameSave] public float numericalValue = -999;
    [GameSave] public bool boolValue;
    [GameSave] public AnimationCommandType aniCommand;

    protected Entity? Actor => FindEntityActors(actorName).FirstOrDefault().OrNone();

    public void ParseMessageAnimation(string _text)
    {
        (animation, numericalValue, aniCommand) = (_text, -999, AnimationCommandType.Trigger);
        if (_text.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var name, var value, ..])
            return;
        animation = name;
        if (bool.TryParse(value, out boolValue))
            aniCommand = AnimationCommandType.SetBool;
        else if (float.TryParse(value, out var number))
            (aniCommand, numericalValue) = (AnimationCommandType.SetNumberValue, number);
    }

    public void DoAnimationCommand(Entity? _entity)
    {
        if (animation == "" || _entity.OrNone()?.AniController.OrNone() is not { } figure)
            return;
        switch (aniCommand)
        {
            case AnimationCommandType.Trigger:
                figure.SetTrigger(animation, triggerSeconds);
                break;
            case AnimationCommandType.SetBool:
                figure.SetBool(animation, boolValue);
                break;
            default:
                figure.SetInt(animation, Maths.Round(numericalValue));
                figure.SetFloat(animation, numericalValue);
                break;
        }
    }
}

/// <summary>A cue without words.</summary>
public sealed class AnimationCommand : CueCommand
{
    protected override void Perform() => DoAnimationCommand(Actor);
}

/// <summary>A line: in an actor's bubble, or over the loudspeakers when it names none. Nobody waits for it to be read.</summary>
public sealed class MessageCommand : CueCommand
{
    const float usualSeconds = 20;

    [GameSave] public string timeOnScreen = "";

    /// <summary>How the speaker mumbles.</summary>
    [GameSave] public string emotion = "";

    public bool IsAnnounced => !actorName.Contains(actorWord);

    protected override void Perform()
    {
        if (IsAnnounced)
            Announcements.Instance.OrNone()?.AddPAMessage(this);
        else if (Actor.OrNone() is { } speaker && speaker.uiInfo.Alive())
        {
            var seconds = float.TryParse(timeOnScreen, out var given) ? given : usualSeconds;
            speaker.uiInfo.ShowSpeechBubble(data, Colour.White, seconds);
            spokenEntityActors.AddIfNew(speaker);
            speaker.entAudio.OrNone()?.PlayMumbletalk(emotion);
            DoAnimationCommand(speaker);
        }
    }
}
