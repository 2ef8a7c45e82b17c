/// <summary>Something on an accessory that can be switched: a lamp, a flame.</summary>
public sealed class AccessoryEffect : Component
{
    public string effectName = "";
    public List<SceneObject> objects = [];
    public ParticleSystem? particles;

    public void ToggleEffect(string _name, bool _on)
    {
        if (_name != effectName)
            return;
        foreach (var part in objects.Living())
            part.SetActive(_on);
        if (particles.Alive() && _on)
            particles.Play();
        else if (particles.Alive())
            particles.Stop();
    }
}
