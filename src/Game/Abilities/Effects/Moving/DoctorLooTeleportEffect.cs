namespace Game.Abilities.Effects;

/// <summary>Puts its user at that point of its section's patrol, or else of its own, which is furthest from the target.</summary>
public sealed class DoctorLooTeleportEffect : AbilityEffect
{
    public override IEnumerator OnActivate(Target target)
    {
        if (User!.unit.OrNone() is not { } unit || !target.targetGO.Alive())
            yield break;
        var round = unit.patrolManager.OrNone()?.GetPatrolRoute(User).OrNone() ?? unit.patrolRoute.OrNone();
        if (round.OrNone()?.FurthestPatrolPoint(target.targetGO).OrNone()?.CurrentTile.OrNone() is { } tile
            && GetAvailablePathNode(tile.pathNode).OrNone() is { } free)
            User.movement.TeleportUnit(free.Transform);
    }

    static PathNode? GetAvailablePathNode(PathNode node) => node.GetSurrounding(includeDisconnected: false).Prepend(node)
        .FirstOrDefault(place => place.Alive() && !place.IsObstructedByEntity(null));
}
