/// <summary>For what brings its own floor: the stand-in meshes of the tile under it go when the battle starts.</summary>
public sealed class DisableTileRenderers : Component
{
    protected override void OnCreate()
    {
        if (InitialisationManager.Instance.Alive())
            InitialisationManager.Instance.onGameStartEvery.Add(HideStandIns);
    }

    protected override void OnDestroy()
    {
        if (InitialisationManager.Instance.Alive())
            InitialisationManager.Instance.onGameStartEvery.Remove(HideStandIns);
    }

    void HideStandIns()
    {
        if (Get<GridObject>().OrNone() is not { } gridObject)
        {
            Log.Error("GridObject not found. Tile renderers not disabled");
            return;
        }
        foreach (var mesh in gridObject.tile.OrNone()?.AllBelow<MeshRenderer>() ?? [])
            if (mesh.Name.Contains("TEMP", StringComparison.Ordinal))
                mesh.Object.SetActive(false);
    }
}
