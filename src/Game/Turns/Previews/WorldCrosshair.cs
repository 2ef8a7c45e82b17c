/// <summary>Marks what an attack or an ability is aimed at.</summary>
public sealed class WorldCrosshair : Component
{
    const float Height = 0.2f;

    public SceneObject? highlightedGO;

    public void SetPosition(bool active, Vector3 at, Colour colour)
    {
        Object.SetActive(active);
        if (!active || !highlightedGO.Alive())
            return;
        highlightedGO.Transform.Position = at with { Y = at.Y + Height };
        if (Below<SpriteRenderer>().OrNone() is { } image)
            image.Tint = colour;
    }
}
