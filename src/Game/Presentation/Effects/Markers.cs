/// <summary>A double of its unit, which moves as the unit does.</summary>
public sealed class Mirage : Component;

/// <summary>A note for designers: its object belongs to an ability's event. Nothing looks for it.</summary>
public sealed class OnAbilityEvent : Component;

/// <summary>A note for designers: its object belongs to the start of a watch. Nothing looks for it.</summary>
public sealed class OnOverwatchAbilityStart : Component;

/// <summary>A note for designers; no purge looks for it.</summary>
public sealed class PurgeImmunity : Component;

/// <summary>A note for designers: its object is part of a joke. Nothing looks for it.</summary>
public sealed class Gag1 : Component;
