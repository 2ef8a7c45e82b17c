// Gathers all that the filter accepts.
public sealed partial class TargetConfig
{
    /// <summary>
    /// All that the filter accepts: units in the order of their creation, the user, tiles, and last what has the component.
    /// </summary>
    /// <param name="testTiles">Without them units count wherever they are, and no tile does.</param>
    public List<SceneObject> ValidTargets(Entity user, Transform? origin, List<Tile>? testTiles)
    {
        var found = new List<SceneObject>();
        if (IsGettingEntities)
            foreach (var unit in LifeformManager.Instance.AllEntities)
                if (ValidEntityTarget(user, unit, testTiles))
                    found.Add(unit.Object);
        return Complete(found, user, origin, testTiles);
    }

    /// <summary>All that the filter accepts in an area, if it wants none of the area's tiles.</summary>
    internal List<SceneObject> ValidTargets(Entity user, Transform origin, in PlacedArea area)
    {
        var found = new List<SceneObject>();
        if (IsGettingEntities)
            foreach (var unit in LifeformManager.Instance.AllEntities)
                if (IsInPlay(unit) && area.Holds(unit) && ValidEntityTarget(user, unit, null))
                    found.Add(unit.Object);
        return Complete(found, user, origin, null);
    }

    List<SceneObject> Complete(List<SceneObject> found, Entity user, Transform? origin, List<Tile>? tiles)
    {
        if (Has(EffectTargetTypes.User) && !found.Contains(user.Object))
            found.Add(user.Object);
        if (Has(EffectTargetTypes.NotUser))
            found.Remove(user.Object);
        if (IsGettingTiles || Has(EffectTargetTypes.UserTile))
            AddTiles(found, user, tiles ?? []);
        if (Has(EffectTargetTypes.Component) && allComponents && Grid.Instance.Alive())
            found.AddRange(Grid.Instance.AllBelow<Component>(inactive: true).Where(IsWanted).Select(static one => one.Object));
        if (Has(EffectTargetTypes.NotOnOrigin) && origin.Alive())
            RemoveAt(origin.Position, found);
        return found;
    }

    static void RemoveAt(Vector3 place, List<SceneObject> found) =>
        found.RemoveAll(thing => Maths.Nearly(thing.Transform.Position, place));

    void AddTiles(List<SceneObject> found, Entity user, List<Tile> area)
    {
        var tiles = IsGettingTiles ? area.FindAll(tile => tile.InRoom && HasLabels(tile)) : [];
        if (Has(EffectTargetTypes.UserTile))
            tiles.AddRange([.. user.CurrentTiles.Except(tiles)]);
        if (Has(EffectTargetTypes.NotUserTile) && !Has(EffectTargetTypes.User))
            tiles.RemoveAll(user.CurrentTiles.Contains);
        if (Has(EffectTargetTypes.EmptyTile))
            tiles.RemoveAll(static tile => tile.pathNode.IsObstructedByEntity(null) || !tile.pathNode.LeadsOn);
        if (Has(EffectTargetTypes.MoveTile))
        {
            var walkable = WalkableWithin([.. area], user);
            tiles.RemoveAll(tile => !walkable.Contains(tile.pathNode));
        }
        found.AddRange(tiles.Select(static tile => tile.Object));
    }

    bool HasLabels(Tile tile)
    {
        if (!Has(EffectTargetTypes.Label))
            return true;
        var units = tile.gridObject.GetRelativeGridObjectsWithComponentInParent<Entity>(test: static unit => !unit.isExiled);
        return (labels.Count == 0 || units.Exists(EntHasValidLabel)) && !units.Exists(EntHasInvalidLabel);
    }

    HashSet<PathNode> WalkableWithin(HashSet<Tile> area, Entity user) =>
    [
        .. user.movement.GetMoveAreaNodes(user.CurrentTile.OrNone()?.pathNode, new StepRule
        {
            allowNodeTest = (from, to) => area.Contains(to.tile)
                && EntityMovement.AllowMove(from, to, user, _fogIsBlocking: true, !moveTileUnitsBlock, !moveTileUnitsBlock, null),
        }),
    ];
}
