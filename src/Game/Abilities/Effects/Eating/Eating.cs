namespace Game.Abilities.Effects;

/// <summary>What is the same wherever something is eaten.</summary>
static class Eating
{
    /// <summary>Pays the player what the food is worth to this eater, says so, and answers how much that was.</summary>
    public static int Gain(Entity eater, Entity food)
    {
        var amount = (int)(eater.biomassConsumeMultiplier * food.biomassWorth);
        BiomassManager.Instance.globalBiomass.Add(amount);
        BiomassManager.Instance.totalAccumulatedBiomass.Add(amount);
        GlobalEventsManager.Instance.OnConsumeBiomassEvent.Raise(amount);
        return amount;
    }

    /// <summary>Tells everybody, takes the unit out of play and leaves its remains.</summary>
    public static void Swallow(Entity food)
    {
        food.events.onConsumed.Raise();
        if (GlobalEventsManager.Instance.onEntityConsumed is { HasListeners: true } news)
        {
            food.health.data.Value = 0;
            news.Raise(food);
        }
        food.Exile();
        food.unit.OrNone()?.ConvertToRemains();
    }
}
