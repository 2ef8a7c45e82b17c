/// <summary>Dyes white particles, so that one splash serves for every kind of blood.</summary>
public sealed class ChangeParticleSystemMaterialColor : Component
{
    /// <summary>The particles that are dyed.</summary>
    public List<ParticleSystem> particleSystemRenderers = [];

    /// <summary>The colour with which the particles' own are multiplied.</summary>
    public Colour swarmerBloodColor = Colour.White;

    protected override void OnFirstStep()
    {
        foreach (var particles in particleSystemRenderers.Living())
        {
            particles.OwnMaterial.Colour = swarmerBloodColor;
            particles.OwnMaterial.Set("_TintColor", swarmerBloodColor);
        }
    }
}
