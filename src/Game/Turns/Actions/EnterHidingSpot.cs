namespace Game.Actions;

/// <summary>Walks to a hiding spot and goes in.</summary>
public sealed class EnterHidingSpot : BasicAction
{
    /// <summary>Action points for entering, on top of the walk.</summary>
    public int apCost = 1;

    public override IEnumerator DoAction(object? target)
    {
        var result = new ActionResult { actionResultStatus = ActionResultStatus.Fail };
        yield return Enter((target as SceneObject).OrNone()?.Get<HidingSpot>(), result);
        OnActionFinish(result);
    }

    /// <summary>What was paid stays paid, also when the way turns out to be barred.</summary>
    IEnumerator Enter(HidingSpot? spot, ActionResult result)
    {
        if (!user.Alive() || !spot.Alive() || spot.occupier.Alive() || user.ap.data.Value < apCost)
            yield break;
        user.ap.data.Subtract(apCost);
        if (spot.ExternalTile.OrNone() is not { } entrance)
            yield break;
        if (user.CurrentTile != entrance && user.actions.Alive())
        {
            // The way that the player was shown, if there is one for him.
            List<PathNode> way = [];
            user.movement.FindOrderedWay(entrance, price: 0, way);
            yield return user.actions.DoAction(DefaultActions.Instance.move, way.Count > 0 ? way : entrance.Object);
        }
        if (user.CurrentTile != entrance || !user.IsAlive)
            yield break;

        yield return Face(user, EntityRotation.RotationMethod.Smart, spot.externalPoint!.Forward);
        // Another may have crawled here through the ducts meanwhile.
        if (spot.occupier.Alive())
            yield break;
        if (user.AniController.OrNone() is { } figure)
        {
            figure.SetFloat("HideType", spot.HideType);
            figure.SetTrigger("HideToggle");
        }
        try
        {
            yield return spot.Enter(user);
        }
        finally
        {
            if (IsCutOff)
                StandIn(spot, user);
        }
        // Who is killed on the way in falls outside.
        if (!user.IsAlive)
            yield break;
        StandIn(spot, user);
        result.actionResultStatus = ActionResultStatus.Success;
        GlobalEventsManager.Instance.onEntityMoveEnd.Raise(user);
        GlobalEventsManager.Instance.onHidingSpotEntered.Raise(spot);
    }

    static void StandIn(HidingSpot spot, Entity unit)
    {
        if (unit.animationConfig.Alive())
            unit.animationConfig.UpdateVisiblity();
        unit.Transform.Position = spot.internalPoint!.Position;
        unit.UpdateGridObjects();
        // Whoever had it in view has lost it.
        EntityVision.UpdateAllVision(other => other == unit || other.vision!.CanSeeEntity(unit));
    }
}
