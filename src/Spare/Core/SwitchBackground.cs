/// <summary>A dark or a bright wall to see effects against; it begins dark.</summary>
public sealed class SwitchBackground : Component
{
    /// <summary>Draws the wall; the renderer on this object, unless set.</summary>
    public MeshRenderer? meshRenderer;

    /// <summary>The wall's looks, dark and bright.</summary>
    public Material dark = Material.Standard, bright = Material.Standard;

    public void dark_bg() => Wear(dark);
    public void bright_bg() => Wear(bright);

    protected override void OnFirstStep() => dark_bg();

    void Wear(Material look)
    {
        if ((meshRenderer.OrNone() ?? Get<MeshRenderer>()).OrNone() is { } wall)
            wall.Material = look;
    }
}
