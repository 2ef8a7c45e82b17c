namespace Game.Abilities.Triggers;

/// <summary>Whose doings count, seen from the unit that has the ability.</summary>
[Flags]
public enum TriggerTargetTypes { User = 1, Ally = 2, Enemy = 4 }

/// <summary>Sets off the ability beside it when something happens.</summary>
public abstract class AbilityTrigger : Component
{
}
