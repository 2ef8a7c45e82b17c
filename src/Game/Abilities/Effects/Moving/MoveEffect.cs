namespace Game.Abilities.Effects;

/// <summary>Walks its user to the nearest target of its area to which there is a way.</summary>
public sealed class MoveEffect : AbilityEffect
{
    /// <summary>Points that the walk may spend in place of the user's own; below 0 the user pays.</summary>
    public int APToMove = -1;

    /// <summary>The user runs.</summary>
    public bool isRunning;

    public override bool HasManualCameraPan => true;

    public override string PlainEnglish => $"{DefaultDelayText}, the ability will move the unit "
        + (APToMove >= 0 ? $"using up to {APToMove} AP's worth of free movement" : $" towards the {AoE.origin}.");

    /// <summary>A walk with points of its own must get there with them: what comes after it would else be spent for nothing.</summary>
    public override bool CanBeAimedAt(SceneObject _target) => APToMove < 0 || AoE.origin != TargetType.PickTarget
        || User.OrNone() is not { } user || FindDestination(
            user.actions.OrNone()?.action.OrNone()?.EndTile.OrNone() ?? user.CurrentTile, new(_target, AoE.origin), APToMove).Alive();

    public override IEnumerator OnActivate(Target _target)
    {
        var user = User!;
        if (!user.actions.Alive()
            || (FindDestination(user.CurrentTile, _target, APToMove >= 0 ? APToMove : null).OrNone()
                ?? FindDestination(user.CurrentTile, _target, null)).OrNone() is not { } destination)
            yield break;
        var own = user.ap.data.Value;
        if (APToMove >= 0)
            user.ap.data.Value = APToMove;
        try
        {
            // A use is paid for already: it is no order that could wait for the group attack.
            yield return user.Run(user.actions.DoAction(DefaultActions.Instance.move, destination.Object, overrideGA: true));
        }
        finally
        {
            if (APToMove >= 0 && user.Alive())
                user.ap.data.Value = own;
        }
    }

    /// <param name="points">The whole way costs no more; none for any way.</param>
    Tile? FindDestination(Tile? from, Target target, int? points) => !from.Alive() ? null
        : TargetsAround(target).Select(place => place.Transform.Position)
            .OrderBy(place => Vector3.Distance(place, from.Transform.Position))
            .Select(place => Grid.Instance.GetGridObject<Tile>(place))
            .FirstOrDefault(tile => tile.Alive()
                && User!.movement.GetPath(from.pathNode, tile.pathNode, new StepRule { limitToAP = points }) != null);
}
