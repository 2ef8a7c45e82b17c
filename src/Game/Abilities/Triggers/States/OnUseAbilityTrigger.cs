namespace Game.Abilities.Triggers;

/// <summary>Sets off when its user uses a certain other ability.</summary>
public sealed class OnUseAbilityTrigger : AbilityTrigger, IChecked
{
    /// <summary>The template of the ability that must be used.</summary>
    public Ability? abilityToUse;

    public void Check(Mistakes mistakes)
    {
        if (!abilityToUse.Alive())
            mistakes.Add(nameof(abilityToUse), "it names no ability to answer");
    }

    protected override void Init() => Listen(User.events.onAbilityActivate, (template, _, user) =>
    {
        if (user == User && abilityToUse.Alive() && template == abilityToUse)
            OnTrigger([]);
    });
}
