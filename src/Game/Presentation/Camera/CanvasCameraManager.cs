/// <summary>Shows and hides the battle's screen.</summary>
public sealed class CanvasCameraManager : Component
{
    /// <summary>The first is the battle's own.</summary>
    public List<Canvas> canvases = [];

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static CanvasCameraManager Instance { get; private set; } = null!;

    protected override void OnCreate() => Instance = this;

    public void ToggleGameplayCanvas(bool status) => canvases.FirstOrDefault().OrNone()?.Object.SetActive(status);
}
