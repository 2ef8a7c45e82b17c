/// <summary>A double of its unit, which moves as the unit does.</summary>
public sealed class Mirage : Component;
