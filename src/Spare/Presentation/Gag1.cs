/// <summary>A note for designers: its object is part of a joke. Nothing looks for it.</summary>
public sealed class Gag1 : Component;
