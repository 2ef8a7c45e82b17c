using ZORV_HORDE.Environment;

namespace Game.Abilities.Effects;

/// <summary>Unlocks a door at the tiles of its area.</summary>
public sealed class DoorUnlockEffect : AbilityEffect
{
    /// <summary>Only the one nearest to the user, not all.</summary>
    public bool singleTarget = true;

    public override string PlainEnglish => Text(this);

    internal static string Text(AbilityEffect effect) =>
        $"{effect.DefaultDelayText}, the ability unlocks the locked door in interaction area {effect.AreaText}.";

    public override IEnumerator OnActivate(Target target)
    {
        if (!target.targetGO.Alive() || User.OrNone() is not { IsAlive: true } user)
            yield break;
        var locked = AoE.AreaTiles(user, target.targetGO.Transform).ConvertAll(tile => tile.linkedDoor).Living()
            .Where(door => door.isLocked).Distinct();
        if (singleTarget)
            locked = locked.OrderBy(door => Vector3.Distance(door.Transform.Position, user.Transform.Position)).Take(1);
        foreach (var door in locked)
        {
            Log.Info($"{door.Name} {door.isLocked}");
            // Whatever was offered to the unit for standing at a locked door goes now.
            GlobalEventsManager.Instance.onEntityAtDoor.Raise(user, door, false);
            door.Unlock();
        }
    }
}

/// <summary>Makes its ability cost as much biomass as the map's next section does.</summary>
public sealed class DoorUnlockCostEffect : AbilityEffect
{
    public override string PlainEnglish => DoorUnlockEffect.Text(this);

    protected override void OnCreate()
    {
        base.OnCreate();
        Ability.OrNone()?.biomassCostResolver = () => EnvironmentManager.Instance.OrNone()?.GetUnlockSectionCost() ?? 0;
    }

    /// <summary>A map without sections has no price, and its locks aren't for sale.</summary>
    public override bool IsUsableWithTargets(List<Target>? targets) => EnvironmentManager.Instance.Alive();
}
