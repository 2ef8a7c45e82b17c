/// <summary>Marks a visual that abilities can take away again. Given a target, it flies there.</summary>
public sealed class EffectSettings : Component
{
    /// <summary>How fast the visual flies, in metres a second.</summary>
    public float moveSpeed = 1;

    /// <summary>What is seen of it in flight; switched off when it arrives.</summary>
    public SceneObject? missile;

    /// <summary>Flies to a target, also to one that moves, but no farther and no longer than it was told.</summary>
    public void FlyTo(Transform target, float moveDistance, float deactivateDelay) => Run(Fly(target, moveDistance, deactivateDelay));

    IEnumerator Fly(Transform target, float distanceLeft, float secondsLeft)
    {
        for (var goal = target.Position; secondsLeft > 0; secondsLeft -= Time.Step)
        {
            yield return null;
            goal = target.OrNone()?.Position ?? goal;
            var way = MathF.Min(moveSpeed * Time.Step, distanceLeft);
            Transform.Position = Maths.MoveToward(Transform.Position, goal, way);
            distanceLeft -= way;
        }
        missile.OrNone()?.SetActive(false);
    }
}
