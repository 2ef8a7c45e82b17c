/// <summary>Lets events show or hide something that otherwise goes on as it is.</summary>
public sealed class EnableMeshRenderers : Component
{
    /// <summary>The object that is shown or hidden.</summary>
    public SceneObject? rendererParent;

    /// <summary>All below the object is shown or hidden too.</summary>
    public bool lookInChild;

    public void EnableRenderer() => Show(true);
    public void DisableRenderer() => Show(false);

    void Show(bool isShown)
    {
        if (!rendererParent.Alive())
            return;
        rendererParent.Get<Renderer>().OrNone()?.enabled = isShown;
        if (lookInChild)
            foreach (var renderer in rendererParent.AllBelow<Renderer>())
                renderer.enabled = isShown;
    }
}
