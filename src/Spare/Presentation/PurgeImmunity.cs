/// <summary>A note for designers; no purge looks for it.</summary>
public sealed class PurgeImmunity : Component;
