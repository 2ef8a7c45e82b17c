namespace Engine;

/// <summary>A shape that rays hit, or a volume that reports who enters and leaves it.</summary>
public abstract class Collider : Component
{
}
