/// <summary>A turn on the spot that is over isn't begun again.</summary>
public sealed class StaticTurn : StateBehaviour
{
    protected override void OnExit(Animator animator, string state)
    {
        animator.SetBool("ShouldRotate", false);
        animator.SetFloat("Turning", 0);
    }
}
