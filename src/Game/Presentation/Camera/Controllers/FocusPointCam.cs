using Game.Abilities;

/// <summary>
/// Takes the camera to points of interest. Turns and cutscenes wait while it has one, so it lets go of each in the end.
/// </summary>
public sealed class FocusPointCam : CameraControlBase, ILookAtPointController
{
    // Beyond twice the time that the way should take: what the camera is after may run away from it.
    const float patience = 3;

    /// <summary>Metres a second once it should be there: a zoom, or the target itself, has moved its goal meanwhile.</summary>
    const float lateSpeed = 10;

    float panSpeed;
    double dueArrival, latestArrival;

    /// <summary>While one of them is enabled, every point counts as reached.</summary>
    public List<CameraControlBase> overridingCams = [];

    /// <summary>The controller's own point, used again and again for abilities and at the end of a turn.</summary>
    public FocusPoint focusPoint = null!;

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static FocusPointCam Instance { get; private set; } = null!;

    /// <summary>Where the camera is going or rests; none when it is free.</summary>
    public FocusPoint? focus { get; private set; }

    public bool IsOverriding => focus.Alive();
    public bool IsOveridden => IsAnyEnabled(overridingCams);
    public float PanSpeed => panSpeed * Hurry;
    public float ExtraZoom => focus.OrNone()?.ExtraZoom ?? 0;

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
        GlobalEventsManager.Instance.onAbilitySelect.Add(OnAbilitySelect);
    }

    protected override void OnDestroy() => GlobalEventsManager.Instance.onAbilitySelect.Remove(OnAbilitySelect);

    public void SetCurrent(FocusPoint point)
    {
        focus = point;
        enabled = true;
        point.finished = false;
        var way = point.focusTargetTransform.OrNone() is { } target && LookAtPointCam.Instance.OrNone() is { } view
            ? Vector3.Distance(CameraBoundsLimiter.ToShow(target.Position), view.LookAtPoint)
            : 0;
        panSpeed = point.panMethod == FocusPoint.PanMethod.SetTime ? way / MathF.Max(point.panTime, 1e-4f) : point.camSpeed;
        if (panSpeed <= 0.02f)
            panSpeed = 1;
        dueArrival = Time.Now + way / panSpeed;
        latestArrival = dueArrival + way / panSpeed + patience;
    }

    /// <summary>Takes the camera to a point, for a routine that goes on in the next frame, when the camera has set out.</summary>
    public IEnumerator SetCurrentPoint(FocusPoint point)
    {
        SetCurrent(point);
        yield return null;
    }

    /// <summary>Shows the first of the units, if any is left.</summary>
    public void SetValues(List<Entity> entities, FocusPoint point)
    {
        if (entities.Living() is not [var first, ..])
            return;
        point.focusTargetTransform = first.Transform;
        SetCurrent(point);
    }

    public void SetDefaultFocusPoint(Transform target)
    {
        focusPoint.focusTargetTransform = target;
        SetCurrent(focusPoint);
    }

    /// <summary>Who aims has to see the user, and all that it can be aimed at.</summary>
    void OnAbilitySelect(Ability ability)
    {
        if (ability.User.OrNone() is { } user
            && !ability.Pickable.Append(user.Object).All(static thing => KeepsStillFor(thing.Transform)))
            SetDefaultFocusPoint(user.Transform);
    }

    /// <summary>Visits units one after another, with a copy of the point.</summary>
    public void PanCamera(List<Entity> entities, FocusPoint point)
    {
        var tour = new Queue<Entity>(FromOneToTheNext(entities.Living()));
        if (tour.Count == 0)
            return;
        var stop = point.Object.Copy().Get<FocusPoint>()!;
        var visited = GoOn();
        stop.onFinish.Add(() =>
        {
            if (visited.Alive())
                visited.events.onCameraPan.Raise();
            visited = GoOn();
        });

        Entity? GoOn()
        {
            while (tour.TryDequeue(out var next))
                if (next.Alive())
                {
                    stop.focusTargetTransform = next.Transform;
                    SetCurrent(stop);
                    return next;
                }
            focus = null;
            stop.Object.Destroy();
            return null;
        }
    }

    /// <summary>The first stays the first, then always the nearest that is left; bosses stay where they are.</summary>
    static List<Entity> FromOneToTheNext(List<Entity> entities)
    {
        for (var i = 0; i < entities.Count - 1 && entities.Count > 2; i++)
        {
            var here = entities[i];
            var nearest = entities.Skip(i + 1).Where(other => !other.HasLabel("Boss"))
                .Lowest(other => Vector3.DistanceSquared(here.Transform.Position, other.Transform.Position));
            if (!here.HasLabel("Boss") && nearest.Alive())
                entities.Swap(i + 1, entities.IndexOf(nearest));
        }
        return entities;
    }

    public override void OnUpdate(CameraData data) => enabled = IsOverriding;

    public Vector3 DoMovement(Vector3 old, Vector3 proposed)
    {
        if (focus.OrNone() is not { } point)
            return proposed;
        var place = point.focusTargetTransform.OrNone()?.Position ?? old;
        var goal = CameraBoundsLimiter.ToShow(place) with { Y = 0 };
        var speed = Time.Now > dueArrival ? MathF.Max(PanSpeed, lateSpeed) : PanSpeed;
        var next = IsOveridden ? goal : Maths.MoveToward(old, goal, Time.Step * speed);
        if (!point.finished)
        {
            // Asked of where it comes to now: while it zooms, its bounds take the goal along a little each frame.
            if (Vector3.Distance(next, goal) > 0.01f)
            {
                if (Time.Now < latestArrival)
                    return next;
                Log.Warning($"Gave up waiting for the camera to arrive at {goal}.");
            }
            point.OnFinish();
        }
        // Whoever heard of the arrival may have sent the camera on.
        if (focus == point && point.finished && point.IsFinishedLinger)
        {
            focus = null;
            enabled = false;
        }
        return next;
    }
}
