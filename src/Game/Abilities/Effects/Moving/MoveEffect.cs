namespace Game.Abilities.Effects;

/// <summary>Walks its user to the nearest target of its area to which there is a way.</summary>
public sealed class MoveEffect : AbilityEffect
{
    /// <summary>Points that the walk may spend in place of the user's own; below 0 the user pays.</summary>
    public int APToMove = -1;

    /// <summary>The user runs.</summary>
    public bool isRunning;

    public override bool HasManualCameraPan => true;

    int? PointsToMove => APToMove >= 0 ? APToMove : null;

    public override string PlainEnglish => $"{DefaultDelayText}, the ability will move the unit "
        + (APToMove >= 0 ? $"using up to {APToMove} AP's worth of free movement" : $" towards the {AoE.origin}.");

    /// <summary>A walk with points of its own must get there with them: what comes after it would else be spent for nothing.</summary>
    public override bool CanBeAimedAt(SceneObject target) =>
        APToMove < 0 || AoE.origin != TargetType.PickTarget || WayTo(target) is not null;

    public override string WhyNotThere => "ui/battle/no_short_way";

    /// <summary>The way on which it would come to what it is aimed at.</summary>
    public List<PathNode>? WayTo(SceneObject target) =>
        FindWay(Means.Of(User!).Place, new(target, AoE.origin), PointsToMove);

    public override IEnumerator OnActivate(Target target)
    {
        var user = User!;
        if (!user.actions.Alive())
            yield break;
        if (user.hidingSpot.Alive())
            yield return user.Run(user.actions.DoAction(DefaultActions.Instance.exitHidingSpot, null));
        if ((FindWay(user.CurrentTile, target, PointsToMove) ?? FindWay(user.CurrentTile, target, null)) is not { } way)
            yield break;
        var own = user.ap.data.Value;
        if (APToMove >= 0)
            user.ap.data.Value = APToMove;
        try
        {
            yield return user.Run(user.actions.DoAction(DefaultActions.Instance.move, way));
        }
        finally
        {
            if (APToMove >= 0 && user.Alive())
                user.ap.data.Value = own;
        }
    }

    /// <param name="points">The whole way costs no more; none for any way.</param>
    List<PathNode>? FindWay(Tile? from, Target target, int? points) => !from.Alive() ? null
        : TargetsAround(target).Select(place => place.Transform.Position)
            .OrderBy(place => Vector3.Distance(place, from.Transform.Position))
            .Select(place => Grid.Instance.GetGridObject<Tile>(place)).Living()
            .Select(tile => User!.movement.GetPath(from.pathNode, tile.pathNode, new StepRule { limitToAP = points }))
            .FirstOrDefault(way => way is { Count: > 0 });
}
