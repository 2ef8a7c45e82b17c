namespace Game.Abilities.Effects;

/// <summary>Lets its user call something out.</summary>
public sealed class SpeechEffect : AbilityEffect
{
    /// <summary>The occasion, by its name in the dialogues.</summary>
    public string speechTitle = "";

    /// <summary>Which kind of unit may say it.</summary>
    public string speechRestriction = "";

    /// <summary>Holds nothing back: the call is always made.</summary>
    public int chanceToTrigger = 100;

    /// <summary>Another call may cut it short.</summary>
    public bool canBeInterrupted = true;

    public override string PlainEnglish => $"{DefaultDelayText}, this ability will show a speech bubble";

    public override IEnumerator OnActivate(Target target)
    {
        User!.uiInfo.OrNone()?.SayMessage(speechTitle, speechRestriction, chanceToTrigger, canBeInterrupted);
        yield return null;
    }
}
