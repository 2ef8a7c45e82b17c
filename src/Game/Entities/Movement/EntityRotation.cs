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

    /// <summary>One turn: its degrees, and for how many quarter turns the figure steps; both positive to the right.</summary>
    public readonly record struct RotationConfig(float angleBetween, int aniTurn)
    {
        public float closestRot => 90 * aniTurn;
    }

    /// <summary>Seconds for which the camera may hold up a turn.</summary>
    const float patience = 5;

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

    /// <summary>Turns the unit to a heading in degrees: 0 is north, 90 east.</summary>
    public IEnumerator RotateToFace(RotationMethod _method, float _eulerY) =>
        RotateToFace(_method, Vector3.Transform(Vector3.UnitZ, Maths.Yaw(_eulerY)));

    public IEnumerator RotateToFace(RotationMethod _method, Vector3 _direction)
    {
        if (!user.IsAlive || !user.animationConfig.Alive())
            yield break;
        var direction = Maths.Normalise(_direction with { Y = 0 });
        var isTurning = MathF.Abs(StartAnimationRotation(direction).angleBetween) >= 0.001f;
        // There is nothing to watch, or nobody does, or nobody wants to.
        var isSeen = isTurning && user.IsRendererVisible && !CutsceneManager.IsCutsceneSkipping;
        if (!isSeen)
            _method = RotationMethod.Snap;

        var camera = isTurning && !Cutscene.current.Alive() ? TrackingCam.Instance : null;
        var tracking = camera.OrNone()?.BeginWatching(user, user.Transform, "Rotation");
        // Whoever is stopped in the middle of a turn must not keep the camera.
        try
        {
            if (IsPanning())
                yield return Wait.Until(() => !IsPanning(), patience, $"the camera to come to {user}");
            if (_method == RotationMethod.Snap)
                Snap(direction, isSeen && user.animationConfig.IsVisible() ? user.animationConfig.modelGO.OrNone()?.Transform : null);
            else if (_method == RotationMethod.Lerp)
                yield return LerpRotate(direction);
            else if (user.IsAlive)
                yield return StepRound(direction);
            user.vision.OrNone()?.ForceUpdateVision();
            user.UpdateGridObjects();
        }
        finally
        {
            camera.OrNone()?.EndTracking(tracking);
        }
        if (Reactions.Instance.OrNone() is { ShouldHandleReactions: true } reactions)
            yield return user.Run(reactions.HandleReactions());

        // Of those who turn together only one has the camera, and the others don't wait for it.
        bool IsPanning() => camera.Alive() && camera.CurrentTrackTarget == tracking && camera.IsPanning(tracking);
    }

    /// <summary>Where the unit looks is settled at once. A figure that is seen comes round as fast as it does on its way.</summary>
    void Snap(Vector3 direction, Transform? figure)
    {
        var before = figure.OrNone()?.Rotation;
        user.Transform.LookAlong(direction);
        if (before is not { } start)
            return;
        // An earlier turn would else pull it back to where that began.
        Tween.StopAll(figure!);
        figure!.Rotation = start;
        figure.TurnTo(Vector3.Zero, Maths.Angle(start, user.Transform.Rotation) / rotationSpeed);
    }

    /// <summary>Turns the unit to the next of the eight headings, to the right or to the left.</summary>
    public IEnumerator RotateToNearest45Degrees(bool _positiveDir) =>
        RotateToFace(RotationMethod.Smart, GetNearest45DegreeRotation(user.Transform.Angles.Y, _positiveDir));

    public IEnumerator RotateToNearest90Degrees() =>
        RotateToFace(RotationMethod.Smart, GetNearest90DegreeRotation(user.Transform.Angles.Y));

    /// <summary>
    /// Turns with the figure's own steps, which end by themselves when their animation does. It is a turn for the eye alone:
    /// nobody looks anew for it, or reacts.
    /// </summary>
    public IEnumerator StepRound(Vector3 direction)
    {
        var quarterTurns = StartAnimationRotation(direction).aniTurn;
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

    /// <summary>Turns the unit without steps of its feet. It takes a second, however far it is.</summary>
    public IEnumerator LerpRotate(Vector3 _direction)
    {
        var start = user.Transform.Rotation;
        var end = _direction == Vector3.Zero ? start : Maths.Look(_direction);
        for (var time = 0f; time < 1; time += Time.Step)
        {
            user.Transform.Rotation = Quaternion.Lerp(start, end, time);
            yield return null;
        }
        user.Transform.Rotation = end;
    }

    /// <summary>The steps that look right for a turn: none for a small one, else those of a quarter or a half.</summary>
    public RotationConfig StartAnimationRotation(Vector3 _direction)
    {
        var angle = GetAngle(user.Transform.Forward, _direction);
        // A little past halfway, so that a turn of just 135 degrees always gets the smaller steps.
        return new(angle, MathF.Sign(angle) * MathF.Abs(angle) switch { <= 22.6f => 0, <= 135.1f => 1, _ => 2 });
    }

    /// <summary>Degrees from one direction to another on the floor, positive to the right.</summary>
    public static float GetAngle(Vector3 from, Vector3 to) => Maths.FloorAngle(from, to);

    public static float GetNearest90DegreeRotation(float _angle) => MathUtil.GetClosest(_angle % 360, Headings(90));

    /// <param name="_posDir">The nearest at or above the angle; else at or below it.</param>
    public static float GetNearest45DegreeRotation(float _angle, bool _posDir)
    {
        var angle = Maths.Round(_angle);
        return MathUtil.GetClosest(angle, Headings(45).Where(heading => _posDir ? heading >= angle : heading <= angle));
    }

    /// <summary>From 0 to 360, both included.</summary>
    static IEnumerable<float> Headings(int step) => Enumerable.Range(0, 360 / step + 1).Select(i => (float)(i * step));
}
