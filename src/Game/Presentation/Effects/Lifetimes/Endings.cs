/// <summary>Its object goes when a clip or an event says so.</summary>
public sealed class DestroyAfterCompletion : Component
{
    public void DestroyThis() => Object.Destroy();
}

/// <summary>Its object goes with another that isn't above it: a bubble with its speaker.</summary>
public sealed class DestroyIfTargetIsDestroyed : Component
{
    /// <summary>Without one it goes at once.</summary>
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
    /// <summary>What it stops, and keeps stopped.</summary>
    public ParticleSystem? particleSystem;

    /// <summary>Seconds that they have left.</summary>
    public float particleSystemLifetime;

    protected override void OnStep()
    {
        particleSystemLifetime -= Time.Step;
        if (particleSystemLifetime < 0)
            particleSystem.OrNone()?.Stop();
    }
}
