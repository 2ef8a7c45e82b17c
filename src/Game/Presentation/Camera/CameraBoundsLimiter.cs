/// <summary>Keeps the camera over the level: as the last on its object, it has the last word on the point.</summary>
public sealed class CameraBoundsLimiter : CameraControlBase, ILookAtPointController
{
    const string levelTag = "LevelBounds";

    /// <summary>
    /// How far the view keeps from an outer wall, as a share of what it shows to either side. With more, the tile in a corner would
    /// lie below the buttons at the screen's lower edge.
    /// </summary>
    const float distance = 0.65f;

    readonly List<BoxCollider> colliders = [];

    /// <summary>Holds the boxes within which the camera may look; if none is set, the level's object tagged "LevelBounds".</summary>
    public SceneObject? levelBounds;

    /// <summary>None where the camera may go anywhere.</summary>
    public static CameraBoundsLimiter? Instance { get; private set; }

    public bool IsOverriding => true;
    public float ExtraZoom => 0;

    /// <summary>The camera is led to a point within, and must cut corners: at the edge of a bent map it would stick.</summary>
    static bool IsLed => TrackingCam.Instance.OrNone() is { enabled: true, CurrentTrackTarget: not null }
        || CycleUnitsCam.Instance.OrNone() is { IsGivingBack: true }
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

    public Vector3 DoMovement(Vector3 old, Vector3 proposed)
    {
        if (IsLed)
            return proposed;
        var way = Vector3.Distance(old, proposed);
        // Where the view was led nearer to a wall, to show the player something, it stays until it moves on.
        var goal = Maths.MoveToward(Inner(proposed), proposed, MathF.Max(Vector3.Distance(old, Inner(old)) - way, 0));
        // Around the corner of a bent map it would else jump.
        return Nearest(Maths.MoveToward(old, goal, way));
    }

    /// <summary>Where the camera looks to show somebody: beside an outer wall he isn't in the picture's middle.</summary>
    public static Vector3 ToShow(Vector3 place) =>
        Instance.Alive() && Instance.enabled ? Instance.Inner(place) : place;

    /// <summary>The nearest point from which the level fills as much of the picture as it can.</summary>
    Vector3 Inner(Vector3 point)
    {
        var eye = manager.mainCamera;
        var margin = distance * Vector3.Distance(eye.Transform.Position, LookAtPointCam.Instance.LookAtPoint)
            * MathF.Tan(float.DegreesToRadians(eye.FieldOfView / 2));
        point = Nearest(point);
        foreach (var side in (ReadOnlySpan<Vector3>)[Vector3.UnitX, Vector3.UnitZ])
        {
            var (back, forth) = (Beyond(point, -side * margin), Beyond(point, side * margin));
            // Where the level is narrow, it looks at the middle.
            point += side * ((back - forth) / (back > 0 && forth > 0 ? 2 : 1));
        }
        return point;
    }

    /// <summary>How much of this way from the point leads out.</summary>
    float Beyond(Vector3 point, Vector3 way) =>
        MathF.Max(Vector3.Dot(point + way - Nearest(point + way), Vector3.Normalize(way)), 0);

    /// <summary>The point itself where the camera may look at it, else the nearest one on the floor where it may.</summary>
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
