/// <summary>Marks what an attack or an ability is aimed at.</summary>
public sealed class WorldCrosshair : Component
{
    const float Height = 0.2f;

    public SceneObject? highlightedGO;

    public void SetPosition(bool _active, Vector3 _at, Colour _colour)
    {
        Object.SetActive(_active);
        if (!_active || !highlightedGO.Alive())
            return;
        highlightedGO.Transform.Position = _at with { Y = _at.Y + Height };
        if (Below<SpriteRenderer>().OrNone() is { } image)
            image.Tint = _colour;
    }
}
