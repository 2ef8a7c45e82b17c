/// <summary>Steps as a sound event, which the surface below chooses the sound of. Clips call it.</summary>
public sealed class FootstepAudio : Component
{
    /// <summary>Finds the surface.</summary>
    public MaterialChecker? materialChecker;

    /// <summary>The event of a step.</summary>
    public SoundEvent FootstepEvent;

    public void PlayFootstepAudio()
    {
        materialChecker.OrNone()?.CheckMaterial(Object);
        FootstepEvent.Post(Object);
    }
}

/// <summary>Feels for the surface that its object stands on.</summary>
public sealed class MaterialChecker : Component
{
    /// <summary>The layers of surfaces; none named means all.</summary>
    public List<string> layermask = [];

    /// <summary>The direction in which it feels for a surface.</summary>
    public Vector3 direction = -Vector3.UnitY;

    /// <summary>The point from which it feels, seen from its object.</summary>
    public Vector3 checkOffset = new(0, 0.1f, 0);

    /// <summary>
    /// Lets the object's events sound like the surface below from now on; over none that has a sound, they stay as they are.
    /// </summary>
    public void CheckMaterial(SceneObject on)
    {
        if (GetMaterial() is { } material)
            Sound.SetSwitch(material, on);
    }

    public string? GetMaterial() =>
        Physics.Ray(Transform.Position + checkOffset, direction, out var hit, mask: Mask)
            ? hit.Collider.Get<SoundMaterial>().OrNone()?.material
            : null;

    int Mask => layermask.Count > 0 ? Layers.Mask([.. layermask]) : Layers.All;
}

/// <summary>Says what the collider beside it sounds like under a foot.</summary>
public sealed class SoundMaterial : Component
{
    /// <summary>The word after "on" in the mix's line for the step: Metal.</summary>
    public string material = "";
}
