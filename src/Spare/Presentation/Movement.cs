/// <summary>The unit may walk while this state lasts, and only then.</summary>
public sealed class Movement : StateBehaviour
{
    protected override void OnEnter(Animator animator, string state) => animator.SetBool("CanMove", true);
    protected override void OnExit(Animator animator, string state) => animator.SetBool("CanMove", false);
}
