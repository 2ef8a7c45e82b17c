/// <summary>The areas that follow from where a unit can still go in this turn.</summary>
static class Reach
{
    public static List<Tile> Tiles(Entity? user, AoEConfig.AoEArea area)
    {
        if (!user.Alive() || user.MainAttack.OrNone() is not { } attack)
            return [];
        List<PathNode> walked =
            [.. user.movement.GetMoveAreaNodes(user.MovementTile.OrNone()?.pathNode, StepRule.Ordered(user.ap.data.Value))];
        var struck = walked.SelectMany(node => attack.GetAttackArea(user, node)).Distinct();
        if (area == AoEConfig.AoEArea.AttackPossibleTile)
            return [.. struck.Select(node => node.tile)];
        var foes = user.HasAA ? struck.Where(node => HoldsOtherSide(node, user)) : [];
        return [.. walked.Concat(foes).Select(node => node.tile).Except(Reserved)];
    }

    static bool HoldsOtherSide(PathNode node, Entity user) =>
        node.gridObject.GetRelativeGridObjectWithComponentInParent<Entity>(test: other => other.faction != user.faction).Alive();

    /// <summary>Where the orders that have been given will leave their units.</summary>
    static List<Tile> Reserved => LifeformManager.Instance.AllEntities.Living()
        .ConvertAll(unit => unit.actions.OrNone()?.action.OrNone()?.EndTile).Living();
}
