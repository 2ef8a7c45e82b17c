using Game.Actions;

namespace Game.Abilities;

/// <summary>
/// What a unit has for its next deed, and where it will do that. Whoever has an order for the group attack carries it out first,
/// and the biomass for what others have chosen ahead is no longer to be had.
/// </summary>
/// <param name="Place">Before its hiding spot, when it is in one.</param>
public readonly record struct Means(Tile? Place, int Points, int Strikes, int Biomass)
{
    public static Means Of(Entity unit)
    {
        var (points, strikes) = (unit.ap.data.Value, unit.attackActions.data.Value);
        var biomass = BiomassManager.Instance.OrNone()?.globalBiomass.Value ?? 0;
        if (GroupAttack.Instance.OrNone() is not { commandedEntities.Count: > 0 } group)
            return new(unit.MovementTile, points, strikes, biomass);
        var order = unit.actions.OrNone() is { IsOrderPrepared: true } actions ? actions.action : null;
        var price = order.OrNone()?.Price ?? default;
        return new(order.OrNone()?.EndTile.OrNone() ?? unit.MovementTile, points - price.Points, strikes - price.Strikes,
            biomass - group.commandedEntities.Living().FindAll(other => other != unit)
                .Sum(static other => other.abilities.OrNone()?.ChosenAhead.OrNone()?.BiomassCost ?? 0));
    }
}
