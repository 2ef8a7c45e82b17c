using Game.Actions;

namespace Game.Abilities;

/// <summary>An unarmed human: goes from one place of work to the next, looks into what is odd, and flees from aliens.</summary>
public sealed class CivEntityAI : EntityAI
{
    /// <summary>Seconds for which the player gets to see it set to work.</summary>
    const float showTime = 1.5f;

    List<InterestPoint> Points => Memory.pointsOfInterest;

    protected override IEnumerator CalmTurn()
    {
        if (Points.Count == 0)
            yield return Patrol();
        else if (Self.HasAP)
            yield return GoToWork();
    }

    protected override IEnumerator SuspiciousTurn()
    {
        yield return StopInteractions();
        yield return InvestigateSuspicions();
    }

    protected override IEnumerator AlertTurn()
    {
        yield return StopInteractions();
        Memory.ClearAllMarkedTiles();
        if (Self.HasAP)
            yield return Do(DefaultActions.Instance.flee);
    }

    IEnumerator GoToWork()
    {
        if (!Memory.CivInteractTile.Alive())
            AssignInterestPoint(Memory.randomiseInterestNavigation ? GetRandomInterest() : GetNextAvilableInterest());
        if (Memory.CivInteractTile.OrNone() is { } tile && tile != Self.CurrentTile)
            yield return MoveTo(tile);
        yield return AtInterestCheck();
    }

    IEnumerator AtInterestCheck()
    {
        if (Memory.CivInterestPoint.OrNone() is not { } point || Memory.CivInteractPoint.OrNone() is not { } place
            || !Memory.CivInteractTile.Alive() || Memory.CivInteractTile != Self.CurrentTile)
            yield break;
        (place.isOccupied, place.isTarget) = (true, false);
        if (!DefaultActions.Instance.maintenanceAction.Alive())
            yield break;
        yield return Do(DefaultActions.Instance.maintenanceAction, point.focusPoint);
        if (Self.IsRendererVisible && Self.movement.tilesMovedThisTurn.Value > 0)
            yield return Wait.Seconds(showTime);
    }

    IEnumerator StopInteractions()
    {
        if (Self.Below<EntityMaintenanceAction>().OrNone() is { TurnsToFix: > 0 } work)
            yield return work.FinishInteraction();
    }

    static bool IsAvailable(InterestPoint point) => point.Alive() && point.HasAvailableInteracts;

    /// <summary>A place of work by chance, but never the one that the unit has just left.</summary>
    InterestPoint? GetRandomInterest()
    {
        var valid = Points.FindAll(IsAvailable);
        if (valid.Count == 0)
            Log.Error("No valid interests were found for civilian");
        if (Memory.CivInterestPoint.OrNone() is { } last)
            valid.Remove(last);
        Memory.CivInterestPoint = null;
        if (valid.Count == 0)
            Log.Error("Could not find a random civilian interest point");
        return valid.Rand();
    }

    InterestPoint? GetNextAvilableInterest()
    {
        var last = Memory.CivInterestPoint.OrNone();
        if (last.Alive() && Points is [var only] && only.Alive())
            return only;
        var behind = last.Alive() ? Points.IndexOf(last) + 1 : 0;
        var next = Points.Skip(behind).Concat(Points).FirstOrDefault(IsAvailable);
        if (!next.Alive())
            Log.Error("Next Interest in list could not be found");
        return next;
    }

    void AssignInterestPoint(InterestPoint? point)
    {
        if (point.OrNone()?.AssignInteractionPoint().OrNone() is { } place && place.InteractTile.OrNone() is { } tile)
            (Memory.CivInterestPoint, Memory.CivInteractPoint, Memory.CivInteractTile) = (point, place, tile);
    }
}
