/// <summary>Tells the unit by name which state its figure is in, for those who wait for it.</summary>
public sealed class SetCurrentAnimation : StateBehaviour
{
    public string animation = "";

    protected override void OnEnter(Animator animator, string state) => Tell(animator, animation);
    protected override void OnExit(Animator animator, string state) => Tell(animator, "");

    static void Tell(Animator animator, string name)
    {
        if (animator.Above<Entity>(inactive: true).OrNone()?.animationConfig.OrNone() is { } config)
            config.currentAnimation = name;
    }
}
