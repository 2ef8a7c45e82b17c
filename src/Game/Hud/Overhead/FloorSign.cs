/// <summary>A sign that tells of the place on the floor below it: what floats over the units leaves it free.</summary>
public sealed class FloorSign : Component
{
    static readonly List<FloorSign> shown = [];

    /// <summary>A tap on it means its place, and not the floor that it covers.</summary>
    public bool takesTaps;

    SceneObject? Place =>
        Above<Entity>().OrNone()?.Object.OrNone() ?? Grid.Instance.OrNone()?.GetGridObject<Tile>(Transform.Position).OrNone()?.Object;

    public static List<Bounds> PlacesSeenBy(Camera eye) =>
        shown.Living().ConvertAll(sign => FreePlace.Of((RectTransform)sign.Transform, eye));

    /// <summary>The tile that a sign tells of, or the unit, where the ray meets a sign that takes taps.</summary>
    public static SceneObject? PlaceUnder(Ray aim)
    {
        if (Camera.Main.OrNone() is not { } eye)
            return null;
        var at = eye.ToScreen(aim.From + aim.Direction) with { Z = 0 };
        return shown.Living().Find(sign => sign.takesTaps && FreePlace.Of((RectTransform)sign.Transform, eye).Overlaps(new(at, at)))
            .OrNone()?.Place;
    }

    public static bool TakesTapsFor(Tile tile) => shown.Living().Exists(sign => sign.takesTaps && sign.Place == tile.Object);

    protected override void OnEnable() => shown.Add(this);
    protected override void OnDisable() => shown.Remove(this);
}
