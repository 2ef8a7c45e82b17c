namespace Game.Abilities.Triggers;

/// <summary>Sets off once, when its ability comes into play.</summary>
public sealed class OnSpawnTrigger : AbilityTrigger
{
    // Saves hold these two, as for an area.
    [GameSave] readonly List<Entity> triggeredEntities = [];
    [GameSave] internal bool triggeredThisTurn;

    public override TargetType[] ReturnedTargets => [TargetType.TriggerTarget, TargetType.Attacker];

    protected override void Init() => WhenLoaded(() =>
    {
        if (!ability.hasBeenActivated)
            OnTrigger([new(User.Object, TargetType.User)]);
    });
}
