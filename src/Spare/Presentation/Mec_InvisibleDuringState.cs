/// <summary>Hides the figure's first mesh while the state lasts.</summary>
public sealed class Mec_InvisibleDuringState : StateBehaviour
{
    SceneObject? hidden;

    protected override void OnEnter(Animator animator, string state)
    {
        // A plain mesh wins; a skinned one is sought only when there is none.
        var look = (Renderer?)animator.Below<MeshRenderer>().OrNone() ?? animator.Below<SkinnedRenderer>(inactive: true);
        (hidden = look.OrNone()?.Object).OrNone()?.SetActive(false);
    }

    /// <summary>
    /// Uses the object remembered on entry, so the same one comes back without a new search.
    /// </summary>
    protected override void OnExit(Animator animator, string state) => hidden.OrNone()?.SetActive(true);
}
