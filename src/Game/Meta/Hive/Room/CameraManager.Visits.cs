namespace CityBuilding;

// A screen that is about one corner of the room must find it in sight, wherever the player has dragged the view.
public sealed partial class CameraManager
{
    /// <summary>Seconds that the camera takes to a close-up, and back.</summary>
    public float visitTime = 0.6f;

    CloseUp? visited;
    (Vector3 Place, float Size)? home;

    public void Visit(CloseUp closeUp)
    {
        home ??= (cameraTransform.Position, MainCamera.Size);
        (visited, AllowPanning) = (closeUp, false);
        var (target, sight) = (closeUp.Transform.Position, cameraTransform.Forward);
        // It keeps its height, as when it is dragged.
        Fly(target + sight * ((cameraTransform.Position.Y - target.Y) / sight.Y), closeUp.size).Then(() => AllowPanning = true);
    }

    /// <summary>Ends a close-up: back to where the camera was before the first one, unless another has begun since.</summary>
    public void Leave(CloseUp closeUp)
    {
        if (visited != closeUp || home is not var (place, size))
            return;
        (visited, AllowPanning) = (null, false);
        Fly(place, size).Then(() => (home, AllowPanning) = (null, true));
    }

    Tween Fly(Vector3 place, float size)
    {
        var (from, firstSize) = (cameraTransform.Position, MainCamera.Size);
        Tween.StopAll(this);
        return Tween.Number(this, 0, 1, visitTime, share =>
        {
            cameraTransform.Position = Vector3.Lerp(from, place, share);
            MainCamera.Size = float.Lerp(firstSize, size, share);
        }).Eased(Ease.InOutCubic);
    }
}
