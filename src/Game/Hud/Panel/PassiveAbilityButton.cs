using Game.Abilities;

namespace UI.Battle;

/// <summary>A passive ability on the unit's sheet. Under the pointer it tells what it does.</summary>
public sealed class PassiveAbilityButton : Component, IHoverListener
{
    /// <summary>Tells what the ability does.</summary>
    public AbilityDescriptionPanel descriptionPanel = null!;

    /// <summary>The icon.</summary>
    public Picture idleIcon = null!;

    public Ability? Ability { get; private set; }

    public void UpdateUI(Ability ability) =>
        (Ability, idleIcon.Sprite) = (ability, ability.passiveIcon ?? ability.normalIcon);

    public void OnPointerEnter()
    {
        if (!Ability.Alive())
            return;
        descriptionPanel.UpdateUI(Ability);
        descriptionPanel.Object.SetActive(true);
    }

    public void OnPointerExit() => descriptionPanel.Object.SetActive(false);
    protected override void OnDisable() => OnPointerExit();
}

/// <summary>An ability's name, what it does, the attacks that it takes and the turns that it cools down.</summary>
public sealed class AbilityDescriptionPanel : Component
{
    /// <summary>Show the ability's name, what it does, the attacks that it takes and the turns that it cools down.</summary>
    public Label? nameText, descriptionText, aaCostText, cooldownCostText;

    /// <summary>The rows of the two numbers, seen unless they are 0.</summary>
    public SceneObject? aaCostUI, cooldownCostUI;

    public void UpdateUI(Ability ability)
    {
        nameText.Show(ability.DisplayName);
        descriptionText.Show(ability.Description);
        aaCostUI.OrNone()?.SetActive(ability.attackActionCost > 0);
        aaCostText.Show(ability.attackActionCost);
        cooldownCostUI.OrNone()?.SetActive(ability.cooldown > 0);
        cooldownCostText.Show(ability.cooldown);
    }
}
