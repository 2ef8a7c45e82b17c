/// <summary>Goes off when anybody of a side dies.</summary>
public sealed class UnitKilledTrigger : EnabledTrigger
{
    /// <summary>The sides that count.</summary>
    public Faction faction = Faction.Human;

    protected override void StartListening() => Listen(Bus.onEntityDeath, OnDeath);

    public void OnDeath(Entity entity)
    {
        if (entity.Alive() && entity.IsWithin(faction))
            SetOffUnlessSpent();
    }
}
