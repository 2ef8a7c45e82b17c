namespace Engine;

/// <summary>Shows the interface elements below it, on the screen or in the world.</summary>
public sealed class Canvas : Component
{
}
