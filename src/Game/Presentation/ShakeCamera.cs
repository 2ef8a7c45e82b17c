/// <summary>Shakes the camera for hits and blasts.</summary>
public sealed class ShakeCamera : Component
{
    public Transform? transformToShake;

    /// <summary>How far a wild shake jumps.</summary>
    public float radius = 1;

    /// <summary>In seconds.</summary>
    public float duration = 10;
    public float magnitude = 0.1f;
    public float speed = 5;

    /// <summary>None where nothing shakes.</summary>
    public static ShakeCamera? Instance { get; private set; }

    protected override void OnCreate() => Instance = this;

    public void StartPerlinShake() => throw new NotImplementedException();
    public void StartCrazyShake() => throw new NotImplementedException();
    public IEnumerator PerlinShake(float duration, float delay) => throw new NotImplementedException();
    public void ResetToOriginals() => throw new NotImplementedException();
}
