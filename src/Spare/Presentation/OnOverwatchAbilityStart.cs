/// <summary>A note for designers: its object belongs to the start of a watch. Nothing looks for it.</summary>
public sealed class OnOverwatchAbilityStart : Component;
