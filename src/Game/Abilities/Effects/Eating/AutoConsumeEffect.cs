using QUON.Utils;

namespace Game.Abilities.Effects;

/// <summary>Pays its user's worth once for each alien of the area beside it; with none there it leaves a pile.</summary>
public sealed class AutoConsumeEffect : AbilityEffect
{
    /// <summary>Metres: the next tile, but not the one across the corner.</summary>
    const float reach = 1.2f;
    const string pileAddress = "BiomassPile";

    public override IEnumerator OnActivate(Target target)
    {
        var user = User!;
        var eaters = UnitsAround(target).Count(unit =>
            unit.faction == Faction.Alien && Vector3.Distance(unit.Transform.Position, user.Transform.Position) < reach);
        if (eaters > 0)
            BiomassManager.Instance.globalBiomass.Add(eaters * user.biomassWorth);
        else
            SpawnPile(user).Forget();
        yield break;
    }

    /// <summary>Nobody waits for it; a failure goes to the log.</summary>
    static async Task SpawnPile(Entity user)
    {
        var template = (await ResourceHelper.LoadCachedPrefab<Entity>(pileAddress)).OrNone()
            ?? throw new InvalidDataException($"'{pileAddress}' is no unit.");
        var pile = InstantiateWrapper.Instantiate(template, user.Transform.Position, user.Transform.Rotation);
        pile.Object.SetParent(user.Object.Parent);
        pile.biomassWorth = user.biomassWorth;
    }
}
