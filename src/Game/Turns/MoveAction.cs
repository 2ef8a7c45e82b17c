namespace Game.Actions;

/// <summary>Walks a unit tile by tile, paying as it goes, and stops for whatever reacts.</summary>
public sealed class MoveAction : BasicAction
{
    /// <summary>Turns to the first step before it sets off.</summary>
    public bool rotateBeforeStarting;

    /// <summary>How it turns then, and how humans turn at corners.</summary>
    public EntityRotation.RotationMethod startRotateMethod = EntityRotation.RotationMethod.Snap;

    /// <summary>The parameter of the figure that follows its speed.</summary>
    public string moveSpeedParam = "MoveSpeed";

    /// <summary>Seconds for which its figure may hold it up before it gives up.</summary>
    public float maxStuckTime = 3;

    public override void CacheTiles(object? _target) => throw new NotImplementedException();

    /// <param name="_target">A path, or an object that stands where the walk ends.</param>
    public override IEnumerator DoAction(object? _target) => throw new NotImplementedException();
}
