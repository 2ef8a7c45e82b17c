namespace Game.Actions;

/// <summary>Names the way into a vent for rules that forbid it; a vent moves its unit itself.</summary>
public sealed class EnterVent : BasicAction
{
}
