/// <summary>Keeps the camera over the level: as the last on its object, it has the last word on the point.</summary>
public sealed class CameraBoundsLimiter : CameraControlBase, ILookAtPointController
{
    const string levelTag = "LevelBounds";

    /// <summary>How near the player may take the view to an outer wall, as a share of what it shows to either side.</summary>
    const float distance = 0.35f;

    readonly List<BoxCollider> colliders = [];

    /// <summary>Holds the boxes within which the camera may look; if none is set, the level's object tagged "LevelBounds".</summary>
    public SceneObject? levelBounds;

    /// <summary>None where the camera may go anywhere.</summary>
    public static CameraBoundsLimiter? Instance { get; private set; }

    public bool IsOverriding => true;
    public float ExtraZoom => 0;

    /// <summary>The camera is led to a point within, and must cut corners: at the edge of a bent map it would stick.</summary>
    static bool IsLed => TrackingCam.Instance.OrNone() is { enabled: true, CurrentTrackTarget: not null }
        || FocusPointCam.Instance.OrNone() is { enabled: true, IsOverriding: true };

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        levelBounds = levelBounds.OrNone() ?? Scenes.Tagged(levelTag).FirstOrDefault();
        if (levelBounds.Alive())
            TakeBounds(levelBounds);
        else
            enabled = colliders.Count > 0;
    }

    void TakeBounds(SceneObject holder)
    {
        foreach (var box in holder.AllBelow<BoxCollider>(inactive: true))
            if (box.IsActiveAndEnabled)
                AddBoundToList(box);
        holder.SetActive(false);
        if (colliders.Count == 0)
            Log.Error("User Generated : Couldn't find any level bound colliders in the root object: " +
                "the camera will not be constrained by any level bounds.");
    }

    /// <summary>Opens more of the map to the camera.</summary>
    public void AddBoundToList(BoxCollider box)
    {
        if (colliders.Contains(box))
            return;
        box.Size.Y = 1;
        box.Object.Layer = Layers.Find("Greybox");
        box.IsTrigger = true;
        colliders.Add(box);
        enabled = true;
    }

    public Vector3 DoMovement(Vector3 old, Vector3 proposed) => IsLed ? proposed : Nearest(proposed);

    /// <summary>The point itself where the camera may look at it, else the nearest one on the floor where it may.</summary>
    public static Vector3 Within(Vector3 point) =>
        Instance.Alive() && Instance.enabled ? Instance.Nearest(point) : point;

    /// <summary>
    /// The player's own way with the view ends before the outer walls, beside which most of the picture is empty ground. Where
    /// it was led nearer, to show him something, it isn't pulled back.
    /// </summary>
    public static Vector3 Follow(Vector3 from, Vector3 to)
    {
        if (!Instance.Alive() || !Instance.enabled)
            return to;
        var eye = Instance.manager.mainCamera;
        var margin = distance * Vector3.Distance(eye.Transform.Position, from) * MathF.Tan(float.DegreesToRadians(eye.FieldOfView / 2));
        foreach (var side in (Vector3[])[Vector3.UnitX, Vector3.UnitZ])
        {
            var way = Vector3.Dot(to - from, side) * side;
            if (way == Vector3.Zero)
                continue;
            var edge = from + way + Vector3.Normalize(way) * margin;
            var beyond = Vector3.Distance(edge, Instance.Nearest(edge));
            from += way * (1 - MathF.Min(beyond / way.Length(), 1));
        }
        return from;
    }

    Vector3 Nearest(Vector3 point)
    {
        var (nearest, least) = (point, float.PositiveInfinity);
        foreach (var box in colliders)
        {
            var local = box.Transform.ToLocal(point);
            var half = box.Size / 2;
            var inside = local with
            {
                X = Math.Clamp(local.X, box.Centre.X - half.X, box.Centre.X + half.X),
                Z = Math.Clamp(local.Z, box.Centre.Z - half.Z, box.Centre.Z + half.Z),
            };
            if (inside == local)
                return point;
            var onFloor = box.Transform.ToWorld(inside) with { Y = 0 };
            var distance = Vector3.DistanceSquared(onFloor, point);
            if (distance < least)
                (nearest, least) = (onFloor, distance);
        }
        return nearest;
    }
}
