namespace Game.Abilities.Effects;

/// <summary>Its user eats the units in its area, one in each frame, and the player gets their worth.</summary>
public sealed class ConsumeEffect : AbilityEffect
{
    public override string PlainEnglish => $"{DefaultDelayText}, the ability will consume {AreaText}. Consume: \n\n"
        + "\t- Entity biomass worth is added to biomass total\n\t- Entity is exiled\n"
        + "\t- Entity remains are spawned, if applicable\n";

    public override IEnumerator OnActivate(Target target)
    {
        foreach (var food in UnitsAround(target))
        {
            Eating.Gain(User!, food);
            // Who asks later who killed it looks at its last hit.
            food.lastDamage = new() { Attacker = User!.Object, Defender = food.Object };
            // It has been paid: its death must leave no pile.
            food.biomassWorth = 0;
            Eating.Swallow(food);
            yield return null;
        }
    }
}

/// <summary>The units in its area go as if eaten, one in each frame, and nobody is paid.</summary>
public sealed class RemoveEntityEffect : AbilityEffect
{
    public override string PlainEnglish => $"{DefaultDelayText}, the ability will consume {AreaText}. Consume: \n\n"
        + "\t- Entity is exiled\n\t- Entity remains are spawned, if applicable\n";

    public override IEnumerator OnActivate(Target target)
    {
        foreach (var unit in UnitsAround(target))
        {
            Eating.Swallow(unit);
            yield return null;
        }
    }
}
