/// <summary>A note for designers: its object belongs to an ability's event. Nothing looks for it.</summary>
public sealed class OnAbilityEvent : Component;
