/// <summary>Shakes its object about its place, like a machine under strain.</summary>
public sealed class VibrateObjects : GameBehaviour
{
    /// <summary>Metres that the object shakes to each side, along each of its parent's axes.</summary>
    public float x = 1, y = 1, z = 1;

    /// <summary>Real seconds between two jolts.</summary>
    public float vibrateStep = 0.032f;

    /// <summary>The object shakes.</summary>
    [GameSave] public bool isShaking;

    Vector3? startPos;
    double lastJolt;

    public void StartVibrate() => isShaking = true;

    public void StopVibrate()
    {
        isShaking = false;
        Transform.LocalPosition = startPos ?? Transform.LocalPosition;
    }

    protected override void OnFirstStep()
    {
        base.OnFirstStep();
        (startPos, lastJolt) = (Transform.LocalPosition, Time.RealNow);
    }

    protected override void OnStep()
    {
        if (!isShaking || Time.Step == 0 || Time.RealNow - lastJolt <= vibrateStep)
            return;
        lastJolt = Time.RealNow;
        Transform.LocalPosition = startPos!.Value + Whim.InBall() * new Vector3(x, y, z);
    }
}
