/// <summary>Something on an accessory that clips and states switch by name: a lamp, a flame.</summary>
public sealed class AccessoryEffect : Component
{
    const string Unnamed = "EFFECT_NAME";

    readonly Listening listening = new();

    /// <summary>The name by which clips and states call the effect; its object's name, unless set.</summary>
    public string effectName = Unnamed;

    /// <summary>Objects that are switched with the effect, as are the particles on its own object.</summary>
    public List<SceneObject> effectObjects = [];

    ParticleSystem? particles;
    bool particlesOn;

    protected override void OnFirstStep()
    {
        particles = Get<ParticleSystem>();
        particlesOn = particles.Alive() && particles.Playing;
        if (Above<Entity>().OrNone() is { } ent)
            listening.Add(ent.events.onToggleAccessory, ToggleEffect);
        if (effectName is Unnamed or "")
            effectName = Name;
    }

    protected override void OnEnable()
    {
        if (particlesOn)
            particles.OrNone()?.Play();
    }

    protected override void OnDestroy() => listening.End();

    public void ToggleEffect(string name, bool on)
    {
        if (name != effectName)
            return;
        foreach (var part in effectObjects.Living())
            part.SetActive(on);
        particlesOn = on;
        if (on)
            particles.OrNone()?.Play();
        else
            particles.OrNone()?.Stop();
    }
}
