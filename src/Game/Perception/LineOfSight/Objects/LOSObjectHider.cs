namespace LOS;

/// <summary>Shows this object only while a source sees it.</summary>
public sealed class LOSObjectHider : Component
{
    LOSCuller? culler;
    LOSVisibilityInfo? visibilityInfo;
    Renderer? look;

    protected override void OnEnable() => enabled = (culler = Get<LOSCuller>()).Alive() && (look = Get<Renderer>()).Alive();

    protected override void OnFirstStep()
    {
        // The visibility info casts the same rays as the culler.
        if ((visibilityInfo = Get<LOSVisibilityInfo>()).OrNone() is { IsActiveAndEnabled: true })
            culler!.enabled = false;
    }

    protected override void OnLateStep()
    {
        if (culler!.enabled)
            look!.enabled = culler.Visibile;
        else if (visibilityInfo.OrNone() is { IsActiveAndEnabled: true } info)
            look!.enabled = info.Visibile;
    }
}

/// <summary>Hides this object until a source first sees it.</summary>
public sealed class LOSObjectRevealer : Component
{
    LOSCuller? culler;
    Renderer? look;
    bool revealed;

    protected override void OnCreate() => culler = Get<LOSCuller>();

    protected override void OnEnable()
    {
        if (enabled = culler.Alive() && (look = Get<Renderer>()).Alive())
            look!.enabled = revealed;
    }

    protected override void OnLateStep()
    {
        if (!revealed && culler!.Visibile)
            (revealed, look!.enabled, culler.enabled) = (true, true, false);
    }
}
