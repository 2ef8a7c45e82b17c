public enum AnimationCommandType { Trigger, SetNumberValue, SetBool }

/// <summary>Sets a parameter of an actor's animator: "Wave", "Sitting true", "Mood 2".</summary>
public readonly record struct Cue(string Parameter, float Number, bool Flag, AnimationCommandType Kind)
{
    public const float NoNumber = -999;
    const float triggerSeconds = 3;

    public static Cue Parse(string text) =>
        text.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var name, var value, ..] ? Trigger(text)
        : bool.TryParse(value, out var flag) ? new(name, NoNumber, flag, AnimationCommandType.SetBool)
        : float.TryParse(value, out var number) ? new(name, number, false, AnimationCommandType.SetNumberValue)
        : Trigger(name);

    static Cue Trigger(string name) => new(name, NoNumber, false, AnimationCommandType.Trigger);

    public void GiveTo(Entity? actor)
    {
        if (Parameter == "" || actor.OrNone()?.AniController.OrNone() is not { } figure)
            return;
        switch (Kind)
        {
            case AnimationCommandType.Trigger:
                figure.SetTrigger(Parameter, triggerSeconds);
                break;
            case AnimationCommandType.SetBool:
                figure.SetBool(Parameter, Flag);
                break;
            default:
                figure.SetInt(Parameter, Maths.Round(Number));
                figure.SetFloat(Parameter, Number);
                break;
        }
    }
}
