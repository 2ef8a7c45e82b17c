namespace ZORV_HORDE.Environment;

/// <summary>The way of a patrol.</summary>
public class PatrolRoute : GameBehaviour
{
    public enum PatrolType { Loop, BounceBack }

    public List<PatrolPoint> route = [];

    /// <summary>From the last point on to the first, or back the way it came.</summary>
    public PatrolType patrolType;

    public PatrolPoint? ClosestPatrolPoint(SceneObject unit) => route.Living()
        .Lowest(point => Vector3.Distance(point.Transform.Position, unit.Transform.Position));

    /// <summary>None when they all lie where that object is.</summary>
    public PatrolPoint? FurthestPatrolPoint(SceneObject from) => route.Living()
        .FindAll(point => point.Transform.Position != from.Transform.Position)
        .Highest(point => Vector3.Distance(point.Transform.Position, from.Transform.Position));

    /// <summary>The index of the point after or before this one; behind the last comes the first.</summary>
    public int NextPoint(int index, int direction) =>
        index + direction >= route.Count ? 0 : Math.Max(index + direction, 0);
}

/// <summary>The patrol of one section of the wave map.</summary>
public sealed class SectionPatrolRoute : PatrolRoute;
