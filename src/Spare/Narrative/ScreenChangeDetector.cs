/// <summary>Tells when the window gets another size, for whoever has placed something by its pixels.</summary>
public sealed class ScreenChangeDetector : Component
{
    /// <summary>Its rectangle has changed.</summary>
    public readonly EventList windowResizeEvent = new();

    public static ScreenChangeDetector? instance { get; private set; }

    protected override void OnCreate() => instance = this;
    protected override void OnRectChanged() => windowResizeEvent.Raise();
}
