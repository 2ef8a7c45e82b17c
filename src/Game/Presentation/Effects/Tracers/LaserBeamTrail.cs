/// <summary>
/// A beam that grows along its forward axis, with sparks at its head, and whose tail runs after the head when it stops. Events
/// fire it at whatever stands in its way; as a tracer it goes from one anchor to another, and is gone after that.
/// </summary>
public sealed class LaserBeamTrail : Component, ITracerEffect
{
    const float Speed = 20, Reach = 100, SnapsWithin = 1, TailGap = 0.5f, Afterglow = 0.2f;

    readonly List<SceneObject> effectObjects = [];

    /// <summary>The first is the beam: its first point is the head, its second the tail.</summary>
    public List<LineRenderer> LineRenderers = [];

    /// <summary>The layers that stop it when events fire it.</summary>
    public int layerMask = Layers.All;

    /// <summary>Copied for each new hit, and carried by the head.</summary>
    public SceneObject? EffectOnHitObject;

    /// <summary>Shown while it fires.</summary>
    public SceneObject? startPointEffect;

    /// <summary>Shown until the tail has caught up.</summary>
    public SceneObject? trail;

    /// <summary>Children that go along with the tail and with the head.</summary>
    public Transform? lightningStartPoint, lightningEndPoint;

    /// <summary>Seconds that it fires as a tracer.</summary>
    public float duration = 2;

    Transform? startPoint, publicEndPoint;
    Collider? oldCollider;
    Vector3? oldPosition;

    /// <summary>Metres along its axis.</summary>
    float head, tail, goal;

    bool finished, resetRay, rayFinished, rayFiring, effectRayFiring;

    bool HasMoved => oldPosition is not { } old || !Maths.Nearly(old, Transform.Position);

    public void StartFiringRay() => rayFiring = true;
    public void StopFiringRay() => rayFiring = false;

    public void SetEffectPositions(Transform start, Transform target)
    {
        (startPoint, publicEndPoint, effectRayFiring) = (start, target, true);
        FireAtAnchors();
        After(duration, StopRayAndDelete);
        After(duration + Afterglow, DestroyRay);
    }

    public void StopRayAndDelete()
    {
        DestroyImpacts();
        effectRayFiring = false;
        StopRay();
    }

    public void DestroyRay() => Object.Destroy();

    protected override void OnStep()
    {
        if (rayFiring)
            FireForward();
        else if (effectRayFiring)
            FireAtAnchors();
        else
            StopRay();
    }

    void FireForward()
    {
        Begin();
        startPointEffect.OrNone()?.SetActive(true);
        if (Physics.Ray(Transform.Position, Transform.Forward, out var hit, Reach, layerMask))
        {
            goal = Transform.ToLocal(hit.Point).Z;
            if (hit.Collider != oldCollider || HasMoved)
            {
                DestroyImpacts();
                AddImpact();
                finished = false;
            }
        }
        else
        {
            goal += Speed * Time.Step;
            DestroyImpacts();
        }
        oldCollider = hit.Collider;
        Advance();
    }

    void FireAtAnchors()
    {
        Begin();
        if (!startPoint.Alive() || !publicEndPoint.Alive())
            return;
        Transform.Position = startPoint.Position;
        Transform.LookAlong(publicEndPoint.Position - startPoint.Position);
        startPointEffect.OrNone()?.SetActive(true);
        goal = Transform.ToLocal(publicEndPoint.Position).Z;
        if (HasMoved)
            AddImpact();
        Advance();
    }

    void Begin()
    {
        if (resetRay)
            return;
        (head, tail, goal, oldCollider, oldPosition) = (0, 0, 0, null, null);
        (finished, rayFinished, resetRay) = (false, false, true);
        Show();
        trail.OrNone()?.SetActive(true);
    }

    void Advance()
    {
        finished |= head >= goal - SnapsWithin;
        // A long frame mustn't carry it through what it has hit.
        head = finished ? goal : MathF.Min(head + Speed * Time.Step, goal);
        Show();
    }

    void StopRay()
    {
        resetRay = false;
        if (rayFinished)
            return;
        startPointEffect.OrNone()?.SetActive(false);
        tail += Speed * Time.Step;
        if (head - TailGap < tail)
        {
            (tail, rayFinished) = (head, true);
            trail.OrNone()?.SetActive(false);
            DestroyImpacts();
        }
        Show();
    }

    void Show()
    {
        var (front, back) = (Vector3.UnitZ * head, Vector3.UnitZ * tail);
        if (LineRenderers is [var line, ..])
            (line.Points[0], line.Points[1]) = (front, back);
        lightningEndPoint.OrNone()?.LocalPosition = front;
        lightningStartPoint.OrNone()?.LocalPosition = back;
        foreach (var impact in effectObjects)
            impact.OrNone()?.Transform.LocalPosition = front;
    }

    void AddImpact()
    {
        oldPosition = Transform.Position;
        if (EffectOnHitObject.OrNone()?.Copy(Transform.ToWorld(Vector3.UnitZ * head), Transform.Rotation, Object).OrNone() is not { } impact)
            return;
        impact.SetActive(true);
        effectObjects.Add(impact);
    }

    void DestroyImpacts()
    {
        foreach (var impact in effectObjects)
            impact.OrNone()?.Destroy();
        effectObjects.Clear();
    }
}
