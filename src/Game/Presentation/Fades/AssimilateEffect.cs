/// <summary>A glob that flies ahead, bursts, and is gone.</summary>
public sealed class AssimilateEffect : Component
{
    const float GlobLingers = 0.5f, SplashLingers = 3;

    /// <summary>Metres that the glob flies along its forward axis.</summary>
    public float distance = 1;

    /// <summary>Seconds that the glob flies.</summary>
    public float timeToMove = 1;

    /// <summary>The child that is hidden half a second after the glob has arrived.</summary>
    public SceneObject? gloopSphere;

    /// <summary>The child that is shown when the glob has arrived.</summary>
    public SceneObject? gloopExplosion;

    protected override void OnCreate() => Run(MoveToPosition());

    public IEnumerator MoveToPosition()
    {
        var (start, endPosition) = (Transform.Position, Transform.Position + Transform.Forward * distance);
        for (var share = 0f; share < 1;)
        {
            share = timeToMove > 0 ? MathF.Min(share + Time.Step / timeToMove, 1) : 1;
            Transform.Position = Vector3.Lerp(start, endPosition, share);
            yield return null;
        }
        gloopExplosion.OrNone()?.SetActive(true);
        yield return Wait.Seconds(GlobLingers);
        gloopSphere.OrNone()?.SetActive(false);
        yield return Wait.Seconds(SplashLingers);
        Object.Destroy();
    }
}
