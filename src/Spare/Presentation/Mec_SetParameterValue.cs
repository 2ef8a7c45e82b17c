/// <summary>Sets a number when the state begins or ends.</summary>
public sealed class Mec_SetParameterValue : StateBehaviour
{
    public enum State { OnEnterState, OnExitState }

    /// <summary>Whether the number is set when the state begins, or when it ends.</summary>
    public State changeOn;

    /// <summary>The name of the parameter, an Int or a Float.</summary>
    public string paramToChange = "PARAMETER TO CHANGE";

    /// <summary>What the parameter becomes.</summary>
    public float paramValue;

    protected override void OnEnter(Animator animator, string state) => SetAt(State.OnEnterState, animator);
    protected override void OnExit(Animator animator, string state) => SetAt(State.OnExitState, animator);

    void SetAt(State moment, Animator animator)
    {
        if (moment != changeOn)
            return;
        if (animator.Has(paramToChange, ParameterKind.Int))
            animator.SetInt(paramToChange, (int)paramValue);
        else
            animator.SetFloat(paramToChange, paramValue);
    }
}
