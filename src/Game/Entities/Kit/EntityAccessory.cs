using Game.Abilities;
using Game.Abilities.Effects;

namespace Game;

/// <summary>The accessory that a unit wears, and the ability that comes with it.</summary>
public sealed class EntityAccessory : GameBehaviour
{
    /// <summary>The name of the accessory, and of the parts of the unit's model that show it.</summary>
    [GameSave] public string currentAccessoryName = "";

    /// <summary>The template of the ability that comes with it.</summary>
    [GameSave] public Ability? currentAccessoryAbility;

    Entity entity = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        entity = Get<Entity>()!;
    }

    public void EquipAccessory(string? _accessoryName, Ability? _accessoryAbility)
    {
        if (string.IsNullOrEmpty(_accessoryName))
            return;
        RemoveCurrentAccessory();
        currentAccessoryName = _accessoryName;
        Show(true);
        if (!_accessoryAbility.Alive())
            return;
        currentAccessoryAbility = _accessoryAbility;
        if (entity.abilities.Alive() && !entity.abilities.HasAbility(_accessoryAbility))
            entity.abilities.AddAbility(_accessoryAbility);
    }

    public void RemoveCurrentAccessory()
    {
        if (currentAccessoryName == "")
            return;
        Show(false);
        // Whoever it turns into would put them on again.
        (currentAccessoryName, var ability, currentAccessoryAbility) = ("", currentAccessoryAbility, null);
        if (!ability.Alive() || !entity.abilities.Alive())
            return;
        // What the ability gave goes with it.
        foreach (var gift in ability.GetAll<AddAbilitiesEffect>().AsEnumerable().Reverse())
            entity.abilities.RemoveAbility(gift.abilitiesToAdd);
        entity.abilities.RemoveAbility(ability);
    }

    void Show(bool on)
    {
        entity.animationConfig.OrNone()?.ToggleAllAccessories(currentAccessoryName, on);
        entity.uiInfo.OrNone()?.highlight.OrNone()?.ResetMaterials();
    }
}
