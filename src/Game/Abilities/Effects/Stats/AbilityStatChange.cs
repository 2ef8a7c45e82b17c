/// <summary>On a unit or below it: gives one of the unit's abilities a cooldown and a use limit of its own.</summary>
public sealed class AbilityStatChange : Component
{
    /// <summary>The name of the ability's template.</summary>
    public string abilityName = "";

    /// <summary>Its cooldown on this unit.</summary>
    public int CoolDown;

    /// <summary>Its uses in a turn on this unit.</summary>
    public int UseLimit;

    protected override void OnFirstStep()
    {
        if (Above<EntityAbilities>().OrNone() is { } abilities)
            Run(Change(abilities));
    }

    IEnumerator Change(EntityAbilities abilities)
    {
        // A unit gets its abilities only when the battle around it stands.
        while (!abilities.isLoaded || InitialisationManager.initialising)
            yield return null;
        if (abilities.GetFirstAbilityInstance(abilityName).OrNone() is { } ability)
            (ability.cooldown, ability.useLimit) = (CoolDown, UseLimit);
        else
            Log.Warning("AbilityToMod was null");
    }
}
