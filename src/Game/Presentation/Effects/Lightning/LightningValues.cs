/// <summary>How strong the bolt beside it is, and how long it lives.</summary>
public sealed class LightningValues : Component
{
    /// <summary>Seconds that the bolt lives.</summary>
    public float duration = 1;

    public float LightningDuration => duration;

    public void SetLightningPower(float power) => Get<LightningBolt>().OrNone()?.Throttle = power;

    /// <summary>Its object is switched off after so many seconds, which ends a strike too.</summary>
    public void DisableLightning(float seconds)
    {
        duration = seconds;
        After(seconds, DisableLightningObject);
    }

    public void DisableLightningObject() => Object.SetActive(false);
}

/// <summary>A bolt from an ability's user to its target.</summary>
public sealed class LightningTracer : LightningBolt, ITracerEffect
{
    public void SetEffectPositions(Transform start, Transform target) => (Emitter, Receiver) = (start, target);
}
