/// <summary>The view that the camera's controllers work on, one after another.</summary>
public sealed class CameraData
{
    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;

    /// <summary>From where the battle is heard.</summary>
    public Vector3 audioPosition;
}
