/// <summary>Where the units of a wave arrive.</summary>
public sealed class SpawnPoint : Component
{
}
