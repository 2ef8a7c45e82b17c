namespace Engine;

/// <summary>Flat on the screen, or standing in the world with a metre to the unit.</summary>
public enum CanvasSpace { Screen, World }

/// <summary>Shows the interface elements below it.</summary>
public sealed class Canvas : Component
{
    static readonly List<Canvas> running = [];

    /// <summary>Flat on the screen, or standing in the world.</summary>
    public CanvasSpace Space;

    /// <summary>Canvases with a higher order lie over those with a lower; the screen's lie over the world's.</summary>
    public int Order;

    internal static List<Canvas> Running => running;

    public RectTransform Rect => (RectTransform)Transform;

    protected internal override void OnAttach() => Object.BecomeRectangle();

    private protected override void OnRunning(bool runs)
    {
        if (runs)
            running.Add(this);
        else
            running.Remove(this);
    }

    /// <summary>From the world to where its elements are cut and drawn: the screen's pixels, or its own plane.</summary>
    internal Matrix4x4 FromWorld =>
        Space == CanvasSpace.World && Matrix4x4.Invert(Transform.Matrix, out var inverse) ? inverse : Matrix4x4.Identity;

    /// <summary>Screen canvases cover the screen, so that their places in the world are its pixels.</summary>
    internal void Cover()
    {
        if (Space == CanvasSpace.World)
            return;
        var screen = new Vector2(Screen.Width, Screen.Height);
        var scale = Screen.Scale;
        if (Rect.LocalScale.X != scale)
            Rect.LocalScale = new(scale);
        Rect.Size = screen / scale;
        var middle = new Vector3(screen / 2, 0);
        if (Rect.Position != middle)
            Rect.Position = middle;
    }

    /// <summary>Where on the screen a place of its plane is seen.</summary>
    public Vector2 ToScreen(Vector3 place) =>
        (Space == CanvasSpace.World && Camera.Main.Alive() ? Camera.Main.ToScreen(place) : place).AsVector2();

    /// <summary>The point of its plane under a point of the screen; none when the plane lies behind the camera.</summary>
    internal Vector3? Under(Vector2 pixel)
    {
        if (Space == CanvasSpace.Screen)
            return new(pixel, 0);
        if (!Camera.Main.Alive())
            return null;
        var ray = Camera.Main.RayAt(pixel);
        var distance = Vector3.Dot(Transform.Position - ray.From, Transform.Forward) / Vector3.Dot(ray.Direction, Transform.Forward);
        return float.IsFinite(distance) && distance > 0 ? ray.At(distance) : null;
    }
}
