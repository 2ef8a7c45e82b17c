/// <summary>Marks a visual that abilities can take away again. Given a target, it flies there.</summary>
public sealed class EffectSettings : Component
{
    /// <summary>Metres a second.</summary>
    public float moveSpeed = 1;

    /// <summary>What is seen of it in flight; switched off when it arrives.</summary>
    public SceneObject? missile;

    public void FlyTo(Vector3 goal, float seconds) => Run(Fly(Transform.Position, goal, seconds));

    IEnumerator Fly(Vector3 start, Vector3 goal, float seconds)
    {
        for (var flown = 0f; flown < seconds; flown += Time.Step)
        {
            Transform.Position = Vector3.Lerp(start, goal, flown / seconds);
            yield return null;
        }
        Transform.Position = goal;
        missile.OrNone()?.SetActive(false);
    }
}
