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
    public void OnEntityMoved(Entity mover, Tile from, Tile to)
    {
        if (!User.isExiled && mover.Alive() && from.Alive() && Covers(to) && !Covers(from))
            AttemptTrigger();
    }

    void AttemptTrigger()
    {
        if (!User.isExiled && Inside is [var first, ..])
            OnTrigger([new(first, TargetType.TriggerTarget)]);
    }
}
