/// <summary>Sets a flag when the state begins.</summary>
public sealed class Mec_SetBool : StateBehaviour
{
    /// <summary>The name of the flag.</summary>
    public string parameter = "Param To Change";

    /// <summary>What the flag becomes.</summary>
    public bool value;

    protected override void OnEnter(Animator animator, string state) => animator.SetBool(parameter, value);
}
