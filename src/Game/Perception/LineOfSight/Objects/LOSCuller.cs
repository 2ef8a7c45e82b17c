namespace LOS;

/// <summary>Knows whether any source sees this object's renderer.</summary>
public sealed class LOSCuller : Component
{
    /// <summary>What stands in the way of a look.</summary>
    public int RaycastLayerMask = Layers.All;

    Renderer? look;

    public bool Visibile { get; private set; } = true;

    public static bool CustomCull(Bounds box, int layerMask)
    {
        foreach (var source in LOSManager.Instance.LOSSources)
            if (LOSHelper.CheckBoundsVisibility(source, box, layerMask))
                return true;
        return false;
    }

    protected override void OnEnable() => enabled = (look = Get<Renderer>()).Alive();
    protected override void OnStep() => Visibile = CustomCull(look!.Bounds, RaycastLayerMask);
}
