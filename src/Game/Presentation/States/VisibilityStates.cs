/// <summary>Switches the figure, or what holds it, on or off when the state begins or ends.</summary>
public sealed class Mec_ToggleRender : StateBehaviour
{
    public enum OnWhatState { OnStart, OnExit }
    public enum ObjectLevel { Current, Parent }

    /// <summary>Whether the figure is switched on, or off.</summary>
    public bool renderValue = true;

    /// <summary>Whether that happens when the state begins, or when it ends.</summary>
    public OnWhatState onState;

    /// <summary>What is switched: the animator's own object, or the one above it.</summary>
    public ObjectLevel objectLevel;

    protected override void OnEnter(Animator animator, string state) => SwitchAt(OnWhatState.OnStart, animator);
    protected override void OnExit(Animator animator, string state) => SwitchAt(OnWhatState.OnExit, animator);

    void SwitchAt(OnWhatState moment, Animator animator)
    {
        if (moment == onState)
            (objectLevel == ObjectLevel.Current ? animator.Object : animator.Object.Parent).OrNone()?.SetActive(renderValue);
    }
}

/// <summary>Hides the figure's first mesh while the state lasts.</summary>
public sealed class Mec_InvisibleDuringState : StateBehaviour
{
    SceneObject? hidden;

    protected override void OnEnter(Animator animator, string state)
    {
        var look = (Renderer?)animator.Below<MeshRenderer>().OrNone() ?? animator.Below<SkinnedRenderer>(inactive: true);
        (hidden = look.OrNone()?.Object).OrNone()?.SetActive(false);
    }

    protected override void OnExit(Animator animator, string state) => hidden.OrNone()?.SetActive(true);
}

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
