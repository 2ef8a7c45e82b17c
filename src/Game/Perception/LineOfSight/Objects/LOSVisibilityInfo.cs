namespace LOS;

/// <summary>Knows which sources see this object's renderer, and tells when one begins, goes on or ends.</summary>
public sealed class LOSVisibilityInfo : Component
{
    /// <summary>What stands in the way of a look.</summary>
    public int RaycastLayerMask = Layers.All;

    public readonly EventList<SceneObject, ILOSSource> OnLineOfSightEnter = new(), OnLineOfSightStay = new(), OnLineOfSightExit = new();

    Renderer? look;

    /// <summary>One that is switched off while it sees the object stays listed.</summary>
    public List<ILOSSource> VisibleSources { get; } = [];

    public bool Visibile => VisibleSources.Count > 0;

    protected override void OnEnable() => enabled = (look = Get<Renderer>()).Alive();
    protected override void OnStep() => UpdateVisibleSources();

    public void UpdateVisibleSources()
    {
        // By index: a listener may switch sources on and off.
        var sources = LOSManager.Instance.LOSSources;
        for (var i = 0; i < sources.Count; i++)
            UpdateList(sources[i], LOSHelper.CheckBoundsVisibility(sources[i], look!.Bounds, RaycastLayerMask));
    }

    public void UpdateList(ILOSSource source, bool seesObject)
    {
        if (!seesObject)
        {
            if (VisibleSources.Remove(source))
                OnLineOfSightExit.Raise(Object, source);
        }
        else if (VisibleSources.Contains(source))
        {
            OnLineOfSightStay.Raise(Object, source);
        }
        else
        {
            VisibleSources.Add(source);
            OnLineOfSightEnter.Raise(Object, source);
        }
    }
}
