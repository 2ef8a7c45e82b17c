/// <summary>Keeps its object turned as the camera is, so that it can be read from everywhere.</summary>
public sealed class Billboard : Component
{
    protected override void OnLateStep()
    {
        if (Camera.Main.OrNone() is { } camera && Transform.Rotation != camera.Transform.Rotation)
            Transform.Rotation = camera.Transform.Rotation;
    }
}
