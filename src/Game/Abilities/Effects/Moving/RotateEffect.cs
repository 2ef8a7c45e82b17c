/*
 * Finds a direction for each unit in the area, starts the turns, and ends when the slowest is
 * done. Direction chooses the vector by faceTargetMethod, with the help of Away and PatrolPoint. A
 * zero vector means that there is nothing to turn to: OnActivate leaves such a unit as it stands,
 * and CanBeAimedAt refuses a target for which Away finds no way.
 */
namespace Game.Abilities.Effects;

/// <summary>Turns the units of its area, all at once.</summary>
public sealed class RotateEffect : AbilityEffect
{
    public enum RotateType { Smart, Lerp, Snap }
    public enum RotateTargetType { RotateToFace, Additive, CurrentPatrolPoint, ClosestPatrolToRotation, LocalRotation, AwayFromEnemies }

    /// <summary>By how many degrees a unit turns away from its enemies: the first by which it sees none.</summary>
    static readonly float[] waysAway =
        [180, 0, 135, -135, 90, -90, 45, -45, 157.5f, -157.5f, 112.5f, -112.5f, 67.5f, -67.5f, 22.5f, -22.5f];

    /// <summary>How they turn.</summary>
    public RotateType rotateType;

    /// <summary>What the units turn to; patrol points are those of the user.</summary>
    public RotateTargetType faceTargetMethod;

    /// <summary>Degrees clockwise: from where they face for Additive, from their parent's forward for LocalRotation.</summary>
    public float angle;

    public override bool HasManualCameraPan => true;

    public override string PlainEnglish => faceTargetMethod switch
    {
        RotateTargetType.RotateToFace => Describe($"to face the {AoE.origin}"),
        RotateTargetType.Additive => Describe($"{angle} degrees clockwise."),
        RotateTargetType.CurrentPatrolPoint => Describe("to face the forward of the user's current patrol point"),
        RotateTargetType.AwayFromEnemies => Describe("to where they see no enemy"),
        _ => "",
    };

    public override string WhyNotThere => "ui/abilities/all_round";

    public override bool WorksOn(Entity unit) => true;

    /// <summary>
    /// Away tries the angles of waysAway in order, so a unit that would see nobody behind it turns
    /// by 180, and the 0 that comes second lets it stay as it faces. A unit without vision passes
    /// at the first angle. If all angles fail, FirstOrDefault yields the zero vector, and the
    /// target is refused.
    /// </summary>
    public override bool CanBeAimedAt(SceneObject target) => faceTargetMethod != RotateTargetType.AwayFromEnemies
        || target.Get<Entity>().OrNone() is not { } unit || Away(unit) != Vector3.Zero;

    EntityRotation.RotationMethod TypeOfRotation => rotateType switch
    {
        RotateType.Lerp => EntityRotation.RotationMethod.Lerp,
        RotateType.Snap => EntityRotation.RotationMethod.Snap,
        _ => EntityRotation.RotationMethod.Smart,
    };

    string Describe(string how) => $"{DefaultDelayText}, {AreaText} will rotate {how}";

    public override IEnumerator OnActivate(Target target)
    {
        var turns = new List<Routine>();
        foreach (var unit in UnitsAround(target))
            if (target.targetGO.Alive() && Direction(unit, target.targetGO) is var direction
                && !Maths.Nearly(direction, Vector3.Zero))
                turns.Add(unit.Run(unit.rotation.RotateToFace(TypeOfRotation, direction)));
        // Waiting begins only after every turn has been started; a wait inside the loop above
        // would make the units turn one after the other.
        foreach (var turn in turns)
            yield return turn;
    }

    /// <summary>
    /// A unit that is itself the target gets zero from RotateToFace and so does not turn. The last
    /// arm serves both patrol methods, and gives zero when there is no point.
    /// </summary>
    Vector3 Direction(Entity unit, SceneObject target) => faceTargetMethod switch
    {
        RotateTargetType.RotateToFace => target.Transform.Position - unit.Transform.Position,
        RotateTargetType.Additive => Turned(unit.Transform.Forward, angle),
        RotateTargetType.LocalRotation => Turned(unit.Object.Parent.OrNone()?.Transform.Forward ?? Vector3.UnitZ, angle),
        RotateTargetType.AwayFromEnemies => Away(unit),
        _ => PatrolPoint.OrNone()?.Transform.Forward ?? Vector3.Zero,
    };

    static Vector3 Turned(Vector3 direction, float angle) => Vector3.Transform(direction, Maths.Yaw(angle));

    /// <summary>None when they stand all round it.</summary>
    static Vector3 Away(Entity unit) => waysAway.Select(angle => Turned(unit.Transform.Forward, angle))
        .FirstOrDefault(way => unit.vision.OrNone()?.WouldSeeEnemy(way) != true);

    Component? PatrolPoint
    {
        get
        {
            if (User!.unit.OrNone() is not { } unit || unit.entityPatrolAction.OrNone() is not { } patrol
                || !unit.patrolRoute.Alive() && !unit.patrolManager.Alive())
                return null;
            if (faceTargetMethod == RotateTargetType.CurrentPatrolPoint)
                return patrol.Current;
            // ClosestPatrolToRotation. With a route of its own, the points on the user's tile
            // compete, and the one whose forward is nearest to the user's wins: of two that are 30
            // and 90 degrees off, the first. Without such a route it is the next point of the
            // patrol.
            return unit.patrolRoute.OrNone() is not { } round ? patrol.Next
                : round.route.Living().FindAll(point => point.CurrentTile == User.CurrentTile)
                    .Lowest(point => Maths.Angle(point.Transform.Forward, User.Transform.Forward));
        }
    }
}
