/// <summary>Its object goes when a clip or an event says so.</summary>
public sealed class DestroyAfterCompletion : Component
{
    public void DestroyThis() => Object.Destroy();
}

/// <summary>Its object goes with another that isn't above it: a bubble with its speaker.</summary>
public sealed class DestroyIfTargetIsDestroyed : Component
{
    /// <summary>The object with which this one goes; without a target it goes at once.</summary>
    public SceneObject? target;

    protected override void OnStep()
    {
        if (!target.Alive())
            Object.Destroy();
    }
}

/// <summary>Lets no more particles come after a while.</summary>
public sealed class TurnOffParticleEffect : Component
{
    /// <summary>The particles that are stopped, and kept stopped.</summary>
    public ParticleSystem? particleSystem;

    /// <summary>Seconds until the particles stop.</summary>
    public float particleSystemLifetime;

    protected override void OnStep()
    {
        particleSystemLifetime -= Time.Step;
        if (particleSystemLifetime < 0)
            particleSystem.OrNone()?.Stop();
    }
}
