/// <summary>Mist that drifts along the foot of the hub for as long as that is shown.</summary>
public sealed class MainMenuFog : Component
{
    const float reach = 3072, seconds = 20;

    /// <summary>The two layers of mist.</summary>
    public RectTransform? fogScroll1, fogScroll2;

    protected override void OnFirstStep() => new[] { fogScroll1, fogScroll2 }.Living().ForEach(Drift);

    static void Drift(RectTransform layer) => layer.SlideTo(layer.Place with { X = reach }, seconds).Then(() =>
    {
        layer.Position = new(-reach, 0, 0);
        Drift(layer);
    });
}
