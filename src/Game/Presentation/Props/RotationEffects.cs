/// <summary>Turns its object through a round of angles, like a camera on a wall.</summary>
public sealed class RotationEffects : Component
{
    /// <summary>The index of the step that it is at.</summary>
    [GameSave] public int index;

    /// <summary>The steps. Angles are blended as arrows, so keep those of one axis on one side of 0.</summary>
    public List<RotationEffectParams> rotationVectors = [];

    [GameSave] Vector3 currentRot;
    [GameSave] float lerpT;

    /// <summary>The object turns; otherwise it waits where it is.</summary>
    [GameSave] public bool doRotations;

    RotationEffectParams? step;
    Vector3 from;

    public void DoRotation(bool on) => doRotations = on;

    protected override void OnFirstStep() => (currentRot, lerpT) = (Transform.LocalAngles, 0);

    protected override void OnStep()
    {
        // It has set off while the level loaded, and the save is at another step.
        if (step is not null && step != rotationVectors.GetSafe(index))
            (step, lerpT) = (null, 0);
        if (step is null && doRotations && rotationVectors.Count > 0)
            (step, from) = (rotationVectors[index %= rotationVectors.Count], currentRot);
        if (step is null)
            return;
        if (Maths.Nearly(currentRot, step.rotationTarget))
            (step, lerpT, index) = (null, 0, (index + 1) % rotationVectors.Count);
        else if (doRotations)
        {
            lerpT = step.rotateTime > 0 ? lerpT + Time.Step / step.rotateTime : 1;
            Transform.LocalAngles = currentRot = Maths.Slerp(from, step.rotationTarget, lerpT);
        }
    }
}

public sealed class RotationEffectParams
{
    /// <summary>The step's angles, in degrees about each axis.</summary>
    public Vector3 rotationTarget;

    /// <summary>Seconds on the way to the step's angles.</summary>
    public float rotateTime = 1;
}
