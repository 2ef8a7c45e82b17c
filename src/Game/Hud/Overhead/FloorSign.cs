/// <summary>A sign that tells of the place on the floor below it: what floats over the units leaves it free.</summary>
public sealed class FloorSign : Component
{
    static readonly List<FloorSign> shown = [];

    public static List<Bounds> PlacesSeenBy(Camera eye) =>
        shown.Living().ConvertAll(sign => FreePlace.Of((RectTransform)sign.Transform, eye));

    protected override void OnEnable() => shown.Add(this);
    protected override void OnDisable() => shown.Remove(this);
}
