/// <summary>Moves its object to a target, also to one that walks on, and keeps it there.</summary>
public sealed class LerpPositionOverTime : Component
{
    /// <summary>Seconds that the way takes.</summary>
    public float animDuration = 1;

    /// <summary>Metres from the target to where it arrives.</summary>
    public Vector3 targetOffset = Vector3.UnitY;

    /// <summary>What it moves to; without a target it stays where it is.</summary>
    public Transform? target;

    Vector3 startPos;
    float animTimer;

    protected override void OnFirstStep() => startPos = Transform.Position;

    protected override void OnStep()
    {
        if (!target.Alive())
            return;
        animTimer += Time.Step;
        var share = animTimer < animDuration ? animTimer / animDuration : 1;
        Transform.Position = Vector3.Lerp(startPos, target.Position + targetOffset, share);
    }
}
