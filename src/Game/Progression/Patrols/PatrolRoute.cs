namespace ZORV_HORDE.Environment;

/// <summary>The way of a patrol.</summary>
public class PatrolRoute : GameBehaviour
{
    public enum PatrolType { Loop, BounceBack }

    /// <summary>The points in the order of walking; left empty, those among its children.</summary>
    public List<PatrolPoint> route = [];

    /// <summary>How the walk goes on after the last point: from the first, or back the way it came.</summary>
    public PatrolType patrolType;

    protected override void OnFirstStep()
    {
        base.OnFirstStep();
        Init();
    }

    public virtual void Init()
    {
        if (route.Count == 0)
            route.AddRange(Object.Children.Select(child => child.Get<PatrolPoint>()).Living());
    }

    /// <summary>
    /// The route's point that is nearest to the unit; of two that are as near, one that faces as the unit does.
    /// </summary>
    public virtual PatrolPoint? ClosestPatrolPoint(SceneObject unit) => route.Living().Lowest(point =>
        Vector3.Distance(point.Transform.Position, unit.Transform.Position)
        + (point.rotateHere ? (Maths.Angle(unit.Transform.Forward, point.Transform.Forward) - 180) * 1e-5f : 0));

    /// <summary>The route's point that is farthest from an object; none when they all lie where that is.</summary>
    public PatrolPoint? FurthestPatrolPoint(SceneObject from) => route.Living()
        .FindAll(point => point.Transform.Position != from.Transform.Position)
        .Highest(point => Vector3.Distance(point.Transform.Position, from.Transform.Position));

    /// <summary>The index of the point after or before this one; behind the last comes the first.</summary>
    public int NextPoint(int index, int direction) =>
        index + direction >= route.Count ? 0 : Math.Max(index + direction, 0);

    /// <summary>Moves the first point, for a route that follows somebody.</summary>
    public void MoveFirstPoint(Transform to) => route.GetSafe(0).OrNone()?.gridObject.SetPosition(to);
}

/// <summary>The patrol of one section of the wave map: its guards wander from any point to any other.</summary>
public sealed class SectionPatrolRoute : PatrolRoute
{
    public override void Init()
    {
        base.Init();
        if (Above<Section>(inactive: true).OrNone() is { } section)
            section.patrolRoute = this;
    }

    public override PatrolPoint? ClosestPatrolPoint(SceneObject unit) => route.Rand();
}
