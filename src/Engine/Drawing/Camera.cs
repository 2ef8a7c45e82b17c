namespace Engine;

/// <summary>An eye in the world. It looks along its forward axis; what it sees is the same with and without a window.</summary>
public sealed class Camera : Component
{
    static readonly List<Camera> running = [];

    /// <summary>Degrees from the lower edge of the picture to the upper; a narrow picture shows more there, to keep its width.</summary>
    public float FieldOfView = 60;

    /// <summary>Without perspective: then <see cref="Size"/> counts instead of the field of view.</summary>
    public bool Orthographic;

    /// <summary>Half the height of what an orthographic camera shows, in metres; also more in a narrow picture.</summary>
    public float Size = 5;

    /// <summary>Metres before the eye where the picture begins.</summary>
    public float Near = 0.1f;

    /// <summary>Metres before the eye where the picture ends.</summary>
    public float Far = 200;

    /// <summary>The layers that it shows.</summary>
    public int Mask = Layers.All;

    /// <summary>Cameras with a higher order draw over those with a lower.</summary>
    public float Order;

    /// <summary>Its part of the screen: left, bottom, width and height as shares.</summary>
    public Vector4 Viewport = Screen.Whole;

    /// <summary>What lies behind everything; a clear colour keeps the picture of the cameras before.</summary>
    public Colour Background = new(0.02f, 0.022f, 0.035f);

    /// <summary>How bright the whole picture is: 0 is black, 1 as it is.</summary>
    public float Brightness = 1;

    /// <summary>How much of the picture's colour is gone, 0 to 1.</summary>
    public float Grey;

    /// <summary>Width by height of what it takes in; 0 for those of its part of the screen.</summary>
    public float Aspect;

    /// <summary>Without it, it draws into the picture and the depths of the cameras before.</summary>
    public bool Clears = true;

    /// <summary>It draws no scene of its own: it looks as that camera does, and its effects work on that one's picture.</summary>
    public Camera? Borrows;

    /// <summary>From where its last two pictures were drawn, the older first; none before it has drawn them.</summary>
    (Vector3 Place, Quaternion Rotation)? seen, drawn;

    /// <summary>What the effects on its object do to its picture in this frame.</summary>
    public PictureSteps Steps { get; } = new();

    public Frustum Frustum => new(View * Projection);

    /// <summary>Takes over how another one looks, but not its place.</summary>
    public void CopyFrom(Camera other)
    {
        (FieldOfView, Orthographic, Size, Near, Far) = (other.FieldOfView, other.Orthographic, other.Size, other.Near, other.Far);
        (Mask, Order, Viewport, Aspect, Clears) = (other.Mask, other.Order, other.Viewport, other.Aspect, other.Clears);
        (Background, Brightness, Grey) = (other.Background, other.Brightness, other.Grey);
    }

    /// <summary>The enabled camera tagged "MainCamera", else the first.</summary>
    public static Camera? Main => running.Find(camera => camera.Object.Tag == "MainCamera") ?? running.FirstOrDefault();

    internal static List<Camera> Running => running;

    private protected override void OnRunning(bool runs)
    {
        if (runs)
            running.Add(this);
        else
            running.Remove(this);
    }

    /// <summary>Its part of the screen in pixels, from the lower left.</summary>
    internal (Vector2 Corner, Vector2 Size) Pixels
    {
        get
        {
            var screen = new Vector2(Screen.Width, Screen.Height);
            return (new Vector2(Viewport.X, Viewport.Y) * screen, new Vector2(Viewport.Z, Viewport.W) * screen);
        }
    }

    /// <summary>From the world to the space before the eye: x right, y up, z into the picture.</summary>
    public Matrix4x4 View =>
        Borrows.OrNone()?.View ?? Matrix4x4.CreateLookToLeftHanded(Transform.Position, Transform.Forward, Transform.Up);

    /// <summary>From the space before the eye to the picture, where x, y and depth go from -1 to 1.</summary>
    public Matrix4x4 Projection
    {
        get
        {
            if (Borrows.Alive())
                return Borrows.Projection;
            var aspect = Shape;
            return Orthographic ? FlatProjection(HalfHeight * aspect, HalfHeight, Near, Far) : new Matrix4x4
            {
                M11 = 1 / (HalfHeight * aspect),
                M22 = 1 / HalfHeight,
                M33 = (Far + Near) / (Far - Near),
                M34 = 1,
                M43 = -2 * Far * Near / (Far - Near),
            };
        }
    }

    internal static Matrix4x4 FlatProjection(float halfWidth, float halfHeight, float near, float far) => new()
    {
        M11 = 1 / halfWidth,
        M22 = 1 / halfHeight,
        M33 = 2 / (far - near),
        M43 = -(far + near) / (far - near),
        M44 = 1,
    };

    float Shape => Aspect > 0 ? Aspect : Pixels.Size.X / MathF.Max(Pixels.Size.Y, 1);

    /// <summary>Half of what it takes in from below to above: without perspective everywhere, else a metre before the eye.</summary>
    float HalfHeight => (Orthographic ? Size : MathF.Tan(FieldOfView / 2 / Maths.DegreesPerRadian))
        * (Aspect > 0 ? 1 : MathF.Max(Screen.UsualWidth / Screen.UsualHeight / Shape, 1));

    /// <summary>The picture of this frame is done.</summary>
    internal void NotePicture() => (seen, drawn) = (drawn, (Transform.Position, Transform.Rotation));

    /// <summary>
    /// The ray under a point of the picture on which a hand pressed that is heard now. While the last picture was drawn, the screen
    /// still showed the one before.
    /// </summary>
    public Ray RayAtSeen(Vector2 pixel) => seen is { } eye ? RayFrom(eye.Place, eye.Rotation, pixel) : RayAt(pixel);

    /// <summary>The ray under a point of the screen, in pixels from the lower left.</summary>
    public Ray RayAt(Vector2 pixel) => RayFrom(Transform.Position, Transform.Rotation, pixel);

    Ray RayFrom(Vector3 eye, Quaternion rotation, Vector2 pixel)
    {
        var (corner, size) = Pixels;
        var place = (pixel - corner) / size * 2 - Vector2.One;
        place.X *= Shape;
        var (right, up) = (Vector3.Transform(Vector3.UnitX, rotation), Vector3.Transform(Vector3.UnitY, rotation));
        var forward = Vector3.Transform(Vector3.UnitZ, rotation);
        if (Orthographic)
            return new(eye + (right * place.X + up * place.Y) * HalfHeight + forward * Near, forward);
        var direction = Vector3.Normalize(forward + (right * place.X + up * place.Y) * HalfHeight);
        return new(eye + direction * (Near / Vector3.Dot(direction, forward)), direction);
    }

    /// <summary>How many metres its picture is high, so far away.</summary>
    public float HeightSeen(float away) => 2 * HalfHeight * (Orthographic ? 1 : away);

    /// <summary>Pixels from the lower left, and as Z the metres in front of the camera: negative behind it.</summary>
    public Vector3 ToScreen(Vector3 world)
    {
        var (corner, size) = Pixels;
        var seen = Vector3.Transform(world, View);
        var clip = Vector4.Transform(seen, Projection);
        var place = new Vector2(clip.X, clip.Y) / (Orthographic ? 1 : seen.Z == 0 ? float.Epsilon : clip.W);
        var pixel = corner + (place + Vector2.One) / 2 * size;
        return new(pixel, seen.Z);
    }

    /// <summary>The point at a pixel, so many metres in front of the camera.</summary>
    public Vector3 ToWorld(Vector3 screen)
    {
        var ray = RayAt(new(screen.X, screen.Y));
        var forward = Transform.Forward;
        return ray.At((screen.Z - Vector3.Dot(ray.From - Transform.Position, forward)) / Vector3.Dot(ray.Direction, forward));
    }
}
