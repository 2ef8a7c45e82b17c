/// <summary>Lets a bolt of lightning smoulder, and burst while the mouse button is held.</summary>
public sealed class Tester : Component
{
    const float smouldering = 0.045f, bursting = 0.4f;

    /// <summary>Wired to what sets the bolt's strength; it gets it every frame.</summary>
    public readonly EventList<float> setThrottle = new();

    protected override void OnCreate()
    {
        var hint = new SceneObject("Hint", new SceneObject("Screen", Object).Add<Canvas>().Object).Add<Label>();
        (hint.Text, hint.Align) = ("Press mouse button to burst.", TextAlign.UpperLeft);
        var box = (RectTransform)hint.Transform;
        box.AnchorLow = box.AnchorHigh = box.Pivot = Vector2.UnitY;
        (box.Size, box.Place) = (new(200), Vector2.Zero);
    }

    protected override void OnStep() => setThrottle.Raise(Input.Held(Key.MouseLeft) ? bursting : smouldering);
}
