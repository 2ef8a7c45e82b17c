using Game.Abilities;

namespace Game;

/// <summary>The accessory that a unit wears, and the ability that comes with it.</summary>
public sealed class EntityAccessory : GameBehaviour
{
    /// <summary>Also the name of the parts of its model that show it.</summary>
    [GameSave] public string currentAccessoryName = "";
    [GameSave] public Ability? currentAccessoryAbility;

    public void EquipAccessory(string _accessoryName, Ability? _accessoryAbility) =>
        throw new NotImplementedException();
    public void RemoveCurrentAccessory() => throw new NotImplementedException();
}
