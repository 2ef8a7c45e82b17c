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
