/// <summary>A parameter of a state machine and its value: the one that suits its kind counts.</summary>
public sealed class AnimationParameters
{
    public string animationName = "AnimName";
    public float floatParam;
    public int intParam;
    public bool boolParam;
    public string triggerName = "Trigger";
}
