/// <summary>Keeps a halo or a flame turned to the camera. It turns a holder that it makes, so its own turn stays free for clips.</summary>
public sealed class Billboard_ArtPackage : Component
{
    /// <summary>The camera to face.</summary>
    public Camera? Camera;

    /// <summary>The holder turns to the camera; off, it stays as it stands.</summary>
    public bool Active = true;

    /// <summary>It faces the main camera, from the start.</summary>
    public bool AutoInitCamera = true;

    SceneObject? myContainer;

    protected override void OnCreate()
    {
        Active |= AutoInitCamera;
        myContainer = new SceneObject($"Billboard_{Name}", Object.Parent) { Transform = { Position = Transform.Position } };
        Object.SetParent(myContainer);
    }

    protected override void OnLateStep()
    {
        // A level may be there before its camera.
        if (AutoInitCamera && !Camera.Alive())
            Camera = Camera.Main;
        if (!Active || !Camera.Alive() || !myContainer.Alive())
            return;
        var facing = Camera.Transform.Rotation * Maths.Yaw(180);
        if (Maths.Angle(myContainer.Transform.Rotation, facing) > 0)
            myContainer.Transform.Rotation = facing;
    }
}
