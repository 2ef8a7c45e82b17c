/// <summary>Shows over a unit what an attack would do to it.</summary>
public sealed class DamagePreviewUI : Component
{
    public void DisplayDamagePreview(int _damage, Vector3 _position) { }
    public void HideDamagePreview() { }
}
