namespace Game.Abilities.Triggers;

/// <summary>
/// Sets off for the first that it finds in its area: at once, and when a unit steps in or appears, or a door opens.
/// </summary>
public sealed class BiomassAbsorbEffectTrigger : AreaTrigger
{
    public override string PlainEnglish => Describe("is within");

    protected override void Init()
    {
        Listen(Bus.onEntitySpawned, _ => AttemptTrigger());
        Listen(Bus.onDoorOpened, (_, _) => AttemptTrigger());
        Listen(Bus.onEntityReachedTile, OnEntityMoved);
        AttemptTrigger();
    }

    // Eaten piles stay in the battle by the hundred, exiled, and hear every step.
    public void OnEntityMoved(Entity _mover, Tile _from, Tile _to)
    {
        if (!User.isExiled && _mover.Alive() && _from.Alive() && Covers(_to) && !Covers(_from))
            AttemptTrigger();
    }

    void AttemptTrigger()
    {
        if (!User.isExiled && Inside is [var first, ..])
            OnTrigger([new(first, TargetType.TriggerTarget)]);
    }
}
