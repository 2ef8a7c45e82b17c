using Game.Abilities.Effects;

namespace Game.Abilities;

/// <summary>Plays like a guard, in a machine whose upper half turns by itself.</summary>
public sealed class MechEntityAI : GuardEntityAI
{
    /// <summary>Turns the upper half toward an enemy, for content to wire.</summary>
    public void RotateMechToFaceEnemy(Entity mech, Entity defender) => Run(Turret.TurnTo(
        Self.Below<AnimatorController>(), Turret.AngleTo(Self, defender.Transform.Position - mech.Transform.Position)));
}
