namespace LOS;

/// <summary>Keeps a copy of the picture as it was before the effects that follow it on its camera.</summary>
public sealed class LOSBufferStorage : Component, IPictureEffect
{
    /// <summary>None while it is switched off.</summary>
    public Scratch? Buffer { get; private set; }

    public void Describe(PictureSteps steps) => Buffer = steps.Copy();

    protected override void OnDisable() => Buffer = null;
}

/// <summary>Once needed after the mask; it only says so where a scene still has it.</summary>
public sealed class LOSFinalResolve : Component
{
    protected override void OnEnable() =>
        Log.Warning("The LOS Final Resolve script component is obsolete, you can safely remove this script.");
}
