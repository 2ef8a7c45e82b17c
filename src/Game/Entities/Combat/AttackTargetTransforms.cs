/// <summary>Where attackers aim at a large unit.</summary>
public sealed class AttackTargetTransforms : Component
{
    /// <summary>The points at which attackers aim: each takes the nearest.</summary>
    public List<Transform> attackTargetTransforms = [];

    /// <summary>The unit's own place when it has no such points.</summary>
    public Transform ClosestTransform(Transform reference) => attackTargetTransforms.Living()
        .Lowest(point => Vector3.Distance(point.Position, reference.Position)).OrNone() ?? Transform;
}
