/// <summary>Flies straight at its target, as fast as its EffectSettings say, and tells abilities when it is there.</summary>
public sealed class DartEffect : Component, ITracerEffect
{
    /// <summary>Appears where it lands.</summary>
    public SceneObject? explodeEffect;

    /// <summary>Sticks to its target.</summary>
    public SceneObject? entityEffect;

    /// <summary>Without this nothing sticks.</summary>
    public bool attatchEffectToTarget;

    /// <summary>It goes by itself, and takes both along.</summary>
    public bool destroyAfterTime;

    /// <summary>Seconds from its landing until then.</summary>
    public float timeToDestroy;

    /// <summary>The signal that it gives when it lands.</summary>
    public string abilityTrigger = "Dart";

    public void SetEffectPositions(Transform _start, Transform _target)
    {
        var (settings, way) = (Get<EffectSettings>()!, _target.Position - _start.Position);
        Transform.Position = _start.Position;
        Transform.LookAlong(way);
        var seconds = way.Length() / settings.moveSpeed;
        settings.FlyTo(_target.Position, seconds);
        Run(Land(_target, _target.Position, seconds));
    }

    IEnumerator Land(Transform target, Vector3 goal, float seconds)
    {
        // Never in the frame of the shot: whoever waits for the signal listens only after it.
        yield return seconds > 0 ? Wait.Seconds(seconds) : Wait.Frame;
        GlobalEventsManager.Instance.onAbilityEffect.Raise(abilityTrigger);
        var splash = explodeEffect.OrNone()?.Copy(goal, Quaternion.Identity);
        var stain = attatchEffectToTarget && target.Alive()
            ? entityEffect.OrNone()?.Copy(target.Position, target.Rotation, target.Object)
            : null;
        if (destroyAfterTime)
            foreach (var part in new[] { splash, stain, Object }.Living())
                part.DestroyAfter(timeToDestroy);
    }
}
