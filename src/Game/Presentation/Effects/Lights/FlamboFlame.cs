/// <summary>A fire that goes out, and is gone when its last flames have.</summary>
public sealed class FlamboFlame : Component
{
    const float Afterglow = 2;

    /// <summary>Switched off when it goes out.</summary>
    public List<SceneObject> lights = [];

    /// <summary>The fire's flames.</summary>
    public ParticleSystem? fireParticles;

    /// <summary>Seconds that the fire still burns.</summary>
    public float lifeTime = 5;

    float destroyTime;

    protected override void OnFirstStep() => destroyTime = lifeTime + Afterglow;

    protected override void OnStep()
    {
        lifeTime -= Time.Step;
        destroyTime -= Time.Step;
        if (lifeTime > 0)
            return;
        foreach (var light in lights)
            light.OrNone()?.SetActive(false);
        fireParticles.OrNone()?.Stop();
        if (destroyTime <= 0)
            Object.Destroy();
    }
}
