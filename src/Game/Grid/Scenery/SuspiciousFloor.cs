/// <summary>Makes the tile on which it lies suspicious.</summary>
public sealed class SuspiciousFloor : Component;
