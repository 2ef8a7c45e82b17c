/// <summary>Flies at its target, as fast as its EffectSettings say, and tells abilities when it is there.</summary>
public sealed class DartEffect : Component, ITracerEffect, IChecked
{
    /// <summary>Appears where the dart lands.</summary>
    public SceneObject? explodeEffect;

    /// <summary>Sticks to the dart's target.</summary>
    public SceneObject? entityEffect;

    /// <summary>The effect sticks to the target; otherwise nothing does.</summary>
    public bool attatchEffectToTarget;

    /// <summary>The dart goes by itself, and takes along what has appeared and what sticks.</summary>
    public bool destroyAfterTime;

    /// <summary>Seconds from the dart's landing until it goes.</summary>
    public float timeToDestroy;

    /// <summary>The signal that the dart gives when it lands.</summary>
    public string abilityTrigger = "Dart";

    Transform? targetTransform;
    Vector3 goalPos;
    float timeToReachGoal;
    bool spawned;
    SceneObject? spawnedEffect, spawnedEntityEffect;

    public void Check(Mistakes mistakes)
    {
        if (Get<EffectSettings>().OrNone() is not { moveSpeed: > 0 })
            mistakes.Add("it never arrives without EffectSettings beside it whose moveSpeed is above 0");
    }

    public void SetEffectPositions(Transform start, Transform target)
    {
        var (effectSettings, way) = (Get<EffectSettings>()!, target.Position - start.Position);
        Transform.Position = start.Position;
        Transform.LookAlong(way);
        (targetTransform, goalPos, timeToReachGoal) = (target, target.Position, way.Length() / effectSettings.moveSpeed);
        effectSettings.FlyTo(target, way.Length(), timeToReachGoal);
    }

    protected override void OnStep()
    {
        timeToReachGoal -= Time.Step;
        if (timeToReachGoal < 0 && !spawned)
            Land();
        if (!destroyAfterTime || timeToReachGoal >= -timeToDestroy)
            return;
        spawnedEffect.OrNone()?.Destroy();
        spawnedEntityEffect.OrNone()?.Destroy();
        Object.Destroy();
    }

    void Land()
    {
        spawned = true;
        GlobalEventsManager.Instance.onAbilityEffect.Raise(abilityTrigger);
        spawnedEffect = explodeEffect.OrNone()?.Copy(goalPos, Quaternion.Identity);
        spawnedEffect.OrNone()?.Transform.LocalScale = Vector3.One;
        if (attatchEffectToTarget && targetTransform.OrNone() is { } target)
            spawnedEntityEffect = entityEffect.OrNone()?.Copy(target.Position, target.Rotation, target.Object);
    }
}
