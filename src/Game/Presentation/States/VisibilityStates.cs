/// <summary>Switches something that the unit wears, and an effect on it, when a state or a group of states begins and ends.</summary>
public sealed class Mec_ToggleAccessoryVars : StateBehaviour
{
    const string NoAccessory = "Accessory To Change";

    /// <summary>The name of what is worn.</summary>
    public string accessory = NoAccessory;

    /// <summary>Whether what is worn shows after the beginning, and after the end.</summary>
    public bool accessoryOnEnter = true, accessoryOnExit = true;

    /// <summary>The name of the effect.</summary>
    public string effect = "Effect To Change";

    /// <summary>Whether the effect runs after the beginning, and after the end.</summary>
    public bool effectOnEnter = true, effectOnExit = true;

    /// <summary>The group of states counts, and not each state.</summary>
    public bool isStateMachine;

    protected override void OnEnter(Animator animator, string state) => Switch(!isStateMachine, animator, atEnd: false);
    protected override void OnExit(Animator animator, string state) => Switch(!isStateMachine, animator, atEnd: true);
    protected override void OnGroupEnter(Animator animator) => Switch(isStateMachine, animator, atEnd: false);
    protected override void OnGroupExit(Animator animator) => Switch(isStateMachine, animator, atEnd: true);

    void Switch(bool isItsMoment, Animator animator, bool atEnd)
    {
        if (!isItsMoment || animator.Above<Entity>().OrNone() is not { } unit)
            return;
        if (accessory is not ("" or NoAccessory))
            unit.animationConfig.OrNone()?.ToggleAccessory(accessory, atEnd ? accessoryOnExit : accessoryOnEnter);
        unit.events.onToggleAccessory.Raise(effect, atEnd ? effectOnExit : effectOnEnter);
    }
}
