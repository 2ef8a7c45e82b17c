/// <summary>A piece of scenery across several tiles, whose smaller parts come out of the fog together with it.</summary>
public sealed class LargeRenderer : Component
{
    /// <summary>Parts that count as lying on all tiles of the scenery.</summary>
    public List<Renderer> associatedRends = [];

    readonly Listening listening = new();

    protected override void OnCreate() => listening.Add(GlobalEventsManager.Instance.onPreLargeRenderers,
        () => FogOfWarManager.Instance.OrNone()?.largeRenderers.Add(this));

    protected override void OnDestroy() => listening.End();
}
