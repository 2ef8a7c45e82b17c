/// <summary>For who builds levels: threads from a piece of scenery to some tiles, as long as the fog lets it be seen.</summary>
public sealed class FOWRendererDebug : Component
{
    const float Thickness = 0.02f;

    /// <summary>Where the threads end.</summary>
    public List<Tile> tiles = [];

    readonly List<SceneObject> threads = [];
    MeshRenderer? scenery;

    protected override void OnFirstStep() => scenery = Get<MeshRenderer>();

    protected override void OnStep()
    {
        var shown = scenery.OrNone() is { IsActiveAndEnabled: true, Shade: not FogShade.Hidden } ? tiles.Count : 0;
        while (threads.Count < shown)
            threads.Add(new SceneObject("Thread").Add<Box>().Object);
        for (var i = 0; i < threads.Count; i++)
        {
            threads[i].SetActive(i < shown && tiles[i].Alive());
            if (threads[i].ActiveSelf)
                Stretch(threads[i].Transform, scenery!.Bounds.Centre, tiles[i].Transform.Position);
        }
    }

    protected override void OnDisable()
    {
        threads.ForEach(static thread => thread.Destroy());
        threads.Clear();
    }

    static void Stretch(Transform thread, Vector3 from, Vector3 to)
    {
        (thread.Position, thread.LocalScale) = ((from + to) / 2, new(Thickness, Thickness, Vector3.Distance(from, to)));
        thread.LookAlong(to - from);
    }
}
