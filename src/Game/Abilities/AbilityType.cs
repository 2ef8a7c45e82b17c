namespace Game.Abilities;

/// <summary>What sets an ability off: nothing (it always holds), the player, or an event of the battle.</summary>
public enum AbilityType { Passive, Activated, Triggered }
