namespace Game.Actions;

/// <summary>Does nothing of its own: a vent is entered like any hiding spot, and moves its unit on by itself.</summary>
public sealed class EnterVent : BasicAction;
