/// <summary>Part of what a hit copies onto its victim: the figure flares up, so that the moment of contact is seen.</summary>
public sealed class HitFlash : Component
{
    /// <summary>How long the flare takes to fade.</summary>
    public float seconds = 0.25f;

    /// <summary>How many times brighter the figure's colours are at first; a black shell needs much.</summary>
    public float brightness = 2.4f;

    List<SkinnedRenderer> skins = [];
    float age;

    protected override void OnCreate()
    {
        skins = Above<EntityAnimationConfig>().OrNone()?.AllBelow<SkinnedRenderer>() ?? [];
        Show(1);
    }

    protected override void OnStep()
    {
        age += Time.Step;
        Show(MathF.Max(1 - age / seconds, 0));
        enabled = age < seconds;
    }

    protected override void OnDisable() => Show(0);

    void Show(float share)
    {
        var light = float.Lerp(1, brightness, share);
        foreach (var skin in skins)
            if (skin.Alive())
                (skin.OwnMaterial.Colour, skin.OwnMaterial.Glow) = (new(light, light, light), share / 2);
    }
}
