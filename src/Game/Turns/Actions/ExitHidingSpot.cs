namespace Game.Actions;

/// <summary>Comes out of the hiding spot, and walks on if it is given a way.</summary>
public sealed class ExitHidingSpot : BasicAction
{
    /// <summary>Seconds for which the figure may hold up the turn.</summary>
    const float patience = 5;

    /// <summary>A metre a second, as figures know it.</summary>
    const float gait = 1 / 3f;

    public override IEnumerator DoAction(object? target)
    {
        var result = new ActionResult { actionResultStatus = ActionResultStatus.Fail };
        if (user.Alive() && user.hidingSpot.OrNone() is { } spot && spot.ExternalTile.OrNone() is { } exit)
        {
            user.movement.exitingHiding = true;
            try
            {
                yield return ComeOut(user, spot);
                StandOn(exit, user);
                GlobalEventsManager.Instance.onEntityReachedTile.Raise(user, spot.InternalTile.OrNone() ?? exit, exit);
                GlobalEventsManager.Instance.onEntityMoveEnd.Raise(user);
                GlobalEventsManager.Instance.onHidingSpotExited.Raise(spot);
                if (target is List<PathNode> way && user.actions.Alive())
                    yield return user.actions.DoAction(DefaultActions.Instance.move, way);
                result.actionResultStatus = ActionResultStatus.Success;
            }
            finally
            {
                // The spot has already let it go: left inside, it would never come out.
                if (IsCutOff && !user.hidingSpot.Alive() && user.CurrentTile == spot.InternalTile)
                    StandOn(exit, user);
                user.movement.exitingHiding = false;
            }
        }
        OnActionFinish(result);
    }

    static IEnumerator ComeOut(Entity unit, HidingSpot spot)
    {
        var outside = spot.externalPoint!;
        yield return unit.rotation.RotateToFace(EntityRotation.RotationMethod.Snap, -outside.Forward);
        var inCutscene = Cutscene.current.Alive();
        var figure = unit.AniController.OrNone();
        if (figure.Alive())
        {
            SetSpeed(figure, inCutscene ? 500 : 1);
            figure.Transform.LocalPosition = Vector3.Zero;
            figure.SetTrigger(inCutscene ? "ForceOutHide" : "HideToggle");
            figure.SetFloat("HideType", spot.HideType);
        }
        spot.Exit(unit);
        if (!figure.Alive())
            yield break;

        if (!inCutscene)
        {
            yield return Wait.Seconds(1);
            // The figure walks ahead of its unit, which is still inside.
            figure.SetFloat("MoveSpeed", gait);
            for (var time = 0f; IsOnItsWay(); time += Time.Step)
            {
                if (time >= patience)
                {
                    Log.Warning($"Gave up waiting for {unit} to come out of {spot}.");
                    break;
                }
                figure.Transform.Position = Maths.MoveToward(figure.Transform.Position, outside.Position, Time.Step);
                yield return null;
            }
        }
        figure.Transform.Position = outside.Position;
        SetSpeed(figure, 1);

        bool IsOnItsWay() => unit.animationConfig.OrNone()?.currentAnimation == "ExitHiding"
            || Vector3.Distance(figure.Transform.Position, outside.Position) > 0.01f;
    }

    static void StandOn(Tile exit, Entity unit)
    {
        unit.Transform.Position = exit.Transform.Position;
        unit.UpdateGridObjects();
        if (unit.AniController.OrNone() is { } figure)
        {
            figure.Transform.LocalPosition = Vector3.Zero;
            figure.SetDampedFloat("MoveSpeed", 0, unit.animationConfig!.aniDecceleration);
        }
        if (unit.uiInfo.OrNone() is { isSelected: true } info)
            info.DisplayUI();
        var tiles = unit.CurrentTiles;
        EntityVision.UpdateAllVision(other => other == unit
            || other.vision.OrNone()?.lastVisionData?.allVisionTiles.Exists(tiles.Contains) == true);
    }

    static void SetSpeed(AnimatorController figure, float speed)
    {
        if (figure.AnimatorComponent.OrNone() is { } animator)
            animator.Speed = speed;
    }
}
