/// <summary>Turns a unit. Who wants a turn waits for its steps; humans may see something new in it and react.</summary>
public sealed class EntityRotation
{
    public enum RotationMethod
    {
        /// <summary>With steps of the feet, where the figure has them.</summary>
        Animation,
        Lerp,
        Snap,

        /// <summary>The best that the figure can.</summary>
        Smart,
    }

    /// <summary>Degrees a second while walking.</summary>
    public float rotationSpeed = 360;

    Entity user = null!;

    /// <summary>The unit calls this when it is created.</summary>
    public void Init(Entity _user) => user = _user;

    public IEnumerator RotateToFace(RotationMethod _method, SceneObject? _faceThis)
    {
        if (!_faceThis.Alive())
            yield break;
        var way = (_faceThis.Transform.Position - user.Transform.Position) with { Y = 0 };
        if (way != Vector3.Zero)
            yield return user.Run(RotateToFace(_method, way));
    }

    /// <summary>To a heading in degrees: 0 is north, 90 east.</summary>
    public IEnumerator RotateToFace(RotationMethod _method, float _eulerY) =>
        RotateToFace(_method, Vector3.Transform(Vector3.UnitZ, Maths.Yaw(_eulerY)));

    public IEnumerator RotateToFace(RotationMethod _method, Vector3 _direction)
    {
        if (!user.IsAlive || !user.animationConfig.Alive())
            yield break;
        var direction = Maths.Normalise(_direction with { Y = 0 });
        var angle = GetAngle(user.Transform.Forward, direction);
        // Nobody watches, or nobody wants to.
        if (!user.IsRendererVisible || Cutscene.current.OrNone() is { skipping: true })
            _method = RotationMethod.Snap;

        TrackTarget? tracking = null;
        if (MathF.Abs(angle) >= 0.001f && !Cutscene.current.Alive() && TrackingCam.Instance.Alive())
        {
            tracking = TrackingCam.Instance.BeginTracking(user, user.Transform, "Rotation");
            if (TrackingCam.Instance.IsPanning(tracking))
                yield return Wait.Until(() => !TrackingCam.Instance.IsPanning(tracking), limit: 5,
                    $"the camera to come to {user}");
        }

        if (_method == RotationMethod.Snap)
            user.Transform.LookAlong(direction);
        else if (_method == RotationMethod.Lerp)
            yield return LerpRotate(direction);
        else if (user.IsAlive)
            yield return StepRound(direction, QuarterTurns(angle));

        if (user.vision.Alive())
            user.vision.UpdateVision(forceUpdate: true);
        user.UpdateGridObjects();
        if (tracking != null)
            TrackingCam.Instance.EndTracking(tracking);
        if (Reactions.Instance.Alive() && Reactions.Instance.ShouldHandleReactions)
            yield return user.Run(Reactions.Instance.HandleReactions());
    }

    /// <summary>Turns with the figure's own steps, which end by themselves when their animation does.</summary>
    IEnumerator StepRound(Vector3 direction, int quarterTurns)
    {
        var figure = user.AniController.OrNone() is { } own && own.HasBool("ShouldRotate") ? own : null;
        if (figure.Alive() && quarterTurns != 0 && user.unit.Alive())
            Step(quarterTurns, true);
        yield return LerpRotate(direction);
        if (figure.Alive() && quarterTurns == 0)
            Step(0, false);

        void Step(int turning, bool shouldRotate)
        {
            figure.SetFloat("Turning", turning);
            figure.SetBool("ShouldRotate", shouldRotate);
        }
    }

    /// <summary>Takes a second, however far it is.</summary>
    IEnumerator LerpRotate(Vector3 direction)
    {
        var start = user.Transform.Rotation;
        var end = direction == Vector3.Zero ? start : Maths.Look(direction);
        for (var time = 0f; time < 1; time += Time.Step)
        {
            user.Transform.Rotation = Quaternion.Lerp(start, end, time);
            yield return null;
        }
        user.Transform.Rotation = end;
    }

    /// <summary>The turn whose steps look right: none for a small one, else a quarter or a half.</summary>
    static int QuarterTurns(float angle) => MathF.Sign(angle) * MathF.Abs(angle) switch
    {
        <= 22.6f => 0,
        <= 135.1f => 1,
        _ => 2,
    };

    /// <summary>Degrees from one direction to another on the floor, positive to the right.</summary>
    public static float GetAngle(Vector3 from, Vector3 to) => Maths.FloorAngle(from, to);
}
