namespace Game.Abilities;

/// <summary>How the computer plays a unit.</summary>
public abstract class EntityAI : AbilityEffect
{
    /// <summary>The unit's whole turn.</summary>
    public abstract IEnumerator DoTurn(Entity _entity);
}
