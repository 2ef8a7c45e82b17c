namespace Game.Abilities.Triggers;

/// <summary>
/// Sets off when its user steps near where it last saw an enemy, or else near the tile that it wants to search.
/// </summary>
public sealed class OnReachedDestinationTrigger : AbilityTrigger, IChecked
{
    /// <summary>How near to that tile its user must come; the filter must accept the user.</summary>
    public readonly AoEConfig triggerArea = new();

    public override TargetType[] ReturnedTargets => [TargetType.TriggerTarget];
    public override string PlainEnglish => "THIS NEEDS FILLED IN";

    public void Check(Mistakes mistakes)
    {
        if (triggerArea.targetConfig.targetTypes == 0)
            mistakes.Add(nameof(triggerArea), "its filter must accept the user, and accepts nobody");
    }

    protected override void Init() => Listen(User.events.onReachTile, (_, tile) =>
    {
        if (User.unit.OrNone()?.Destination.OrNone() is { } goal && tile.Alive() && triggerArea.Contains(User, goal.Transform, tile)
            && triggerArea.Targets(User, User.Transform).Contains(User.Object))
            OnTrigger([new(User.Object, TargetType.TriggerTarget)]);
    });
}
