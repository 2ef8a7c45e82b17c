/// <summary>Goes off, once, when anybody is eaten.</summary>
public sealed class ConsumedTrigger : Trigger
{
    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        Listen(Bus.onEntityConsumed, OnBeenConsumed);
    }

    public void OnBeenConsumed(Entity entity)
    {
        // A meal that comes once triggered is set ends here: it neither sets the trigger off nor
        // raises onUpdate.
        if (triggered)
            return;
        SetOffTrigger();
        onUpdate.Raise();
    }
}
