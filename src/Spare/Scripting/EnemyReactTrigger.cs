/// <summary>Goes off when a human hears a sound or finds blood.</summary>
public sealed class EnemyReactTrigger : EnabledTrigger
{
    protected override void StartListening()
    {
        Listen(Bus.onSoundHeard, Trigger);
        Listen(Bus.onReactToblood, Trigger);
    }

    public void Trigger(Entity entity)
    {
        if (entity.HasLabel("Human"))
            SetOffIfActive();
    }
}
