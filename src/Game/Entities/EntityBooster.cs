using Game.Abilities;

/// <summary>Lets the player's boosters work on a unit.</summary>
public sealed class EntityBooster : GameBehaviour
{
    public void ApplyBooster(Ability abilityPrefab, Booster booster) => throw new NotImplementedException();
}
