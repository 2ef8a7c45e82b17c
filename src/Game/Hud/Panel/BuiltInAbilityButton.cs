using Game.Abilities;

namespace UI.Battle;

/// <summary>A button that is always there for certain abilities. Of several that the unit has it shows one at a time.</summary>
public sealed class BuiltInAbilityButton : Component, IChecked
{
    /// <summary>The whole names of the abilities' templates.</summary>
    public List<string> abilityName = [];

    /// <summary>Seen when there are several, to step through them.</summary>
    public SceneObject? cycleAbilityButton;

    readonly List<Ability> unitAbilities = [];
    Entity? shownUnit;
    int currentAbilityIndex;

    public ActiveAbilityButton activeAbilityButton => Get<ActiveAbilityButton>()!;

    public void Check(Mistakes mistakes)
    {
        if (!activeAbilityButton.Alive())
            mistakes.Add("needs an ActiveAbilityButton beside it");
    }

    public void UpdateUI(Entity? entity, bool? isBattleBusy = null)
    {
        unitAbilities.Clear();
        foreach (var name in abilityName)
            if (entity.OrNone()?.abilities.OrNone()?.GetFirstAbilityInstance(name).OrNone() is { } ability)
                unitAbilities.Add(ability);
        Object.SetActive(unitAbilities.Count > 0);
        cycleAbilityButton.OrNone()?.SetActive(unitAbilities.Count > 1);
        Show(entity == shownUnit ? currentAbilityIndex : 0, isBattleBusy);
        shownUnit = entity;
    }

    public void CycleAbilityButtons()
    {
        // Its button is the way out of the pick.
        if (activeAbilityButton.abilityInstance.OrNone() is not { isPicking: true })
            Show(currentAbilityIndex + 1, null);
    }

    void Show(int index, bool? isBattleBusy)
    {
        if (unitAbilities.Count > 0)
            activeAbilityButton.UpdateUI(unitAbilities[currentAbilityIndex = index % unitAbilities.Count], isBattleBusy);
    }
}
