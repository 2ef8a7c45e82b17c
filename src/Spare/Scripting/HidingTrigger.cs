/// <summary>Goes off when a unit hides.</summary>
public sealed class HidingTrigger : Trigger
{
    /// <summary>Who must hide.</summary>
    public Entity? entity;

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (entity.Alive())
            Listen(entity.events.onEnterHidingSpot, _ => SetOffIfActive());
    }
}
