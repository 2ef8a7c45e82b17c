/// <summary>Goes off when the pointer comes to rest on something.</summary>
public sealed class EnemyHoverTrigger : HookTrigger
{
    /// <summary>The thing on which the pointer must rest.</summary>
    public SceneObject? selectable;

    protected override void Hook() => Listen(TutorialEvents.onHover, OnHover);

    public void OnHover(SceneObject hovered)
    {
        if (hovered == selectable)
            SetOffUnlessSpent();
    }
}
