/// <summary>Goes off when the player orders an attack on somebody, whatever comes of it.</summary>
public sealed class KillEnemyTrigger : HookTrigger
{
    /// <summary>The one whom the player must order to be attacked.</summary>
    public SceneObject? selectable;

    protected override void Hook() => Listen(TutorialEvents.onKill, OnKilled);

    public void OnKilled(SceneObject target)
    {
        if (target == selectable)
            SetOffUnlessSpent();
    }
}
