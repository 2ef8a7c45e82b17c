/// <summary>Dyes white particles, so that one splash serves for every kind of blood.</summary>
public sealed class ChangeParticleSystemMaterialColor : Component
{
    /// <summary>What is dyed.</summary>
    public List<ParticleSystem> particleSystemRenderers = [];

    /// <summary>Multiplied with their own colours.</summary>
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
