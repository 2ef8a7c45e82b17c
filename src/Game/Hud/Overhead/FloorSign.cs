/// <summary>A sign that tells of the place on the floor below it: what floats over the units leaves it free.</summary>
public sealed class FloorSign : Component
{
    static readonly List<FloorSign> shown = [];

    public static List<Bounds> PlacesSeenBy(Camera eye) =>
        shown.Living().ConvertAll(sign => FreePlace.Of((RectTransform)sign.Transform, eye));

    /// <summary>The tile that a sign tells of, or the unit, where the ray meets the sign.</summary>
    public static SceneObject? PlaceUnder(Ray aim)
    {
        if (Camera.Main.OrNone() is not { } eye)
            return null;
        var at = eye.ToScreen(aim.From + aim.Direction) with { Z = 0 };
        return shown.Living().Find(sign => FreePlace.Of((RectTransform)sign.Transform, eye).Overlaps(new(at, at))).OrNone() is not { } met ? null
            : met.Above<Entity>().OrNone()?.Object.OrNone() ?? Grid.Instance.OrNone()?.GetGridObject<Tile>(met.Transform.Position).OrNone()?.Object;
    }

    protected override void OnEnable() => shown.Add(this);
    protected override void OnDisable() => shown.Remove(this);
}
