namespace Game.Abilities.Effects;

/// <summary>Hands buffs and boosters from one unit to another, with the turns that they have left.</summary>
static class Heirlooms
{
    public static List<Ability> AbilitiesOf(Entity? unit) => [.. unit.OrNone()?.abilities.OrNone()?.Instances ?? []];

    public static bool IsStatusEffect(Ability ability) => ability.IsBuff || ability.IsDebuff;

    /// <summary>A passive acts as soon as it is bound, so it must know its time before.</summary>
    public static void PassStatusEffect(Ability old, Entity heir) => Pass(old, heir, given =>
    {
        foreach (var (from, to) in Lasting(old, given))
            to.duration = from.effectInstances[0].turnsRemaining;
    });

    /// <summary>One that is spent is only given.</summary>
    public static void PassBoosters(Entity from, Entity heir, Ability? but = null)
    {
        foreach (var old in AbilitiesOf(from).FindAll(ability => ability.isBooster && ability != but))
        {
            var isRunning = false;
            var booster = Pass(old, heir, given => isRunning = CopyStatChanges(old, given));
            if (isRunning && booster.OrNone() is { hasBeenActivated: false } unused)
                unused.OnActivate([new Target(heir.Object, TargetType.User)]);
        }
    }

    static bool CopyStatChanges(Ability old, Ability given)
    {
        var any = false;
        foreach (var (from, twin) in Lasting(old, given))
            // The effect's own numbers are the template's again after a load.
            if (twin is StatModEffect to && from.effectInstances[0] is StatModInstance change)
            {
                (to.stat, to.applicationMode, to.value, to.revertable) = (change.Stat, change.ApplicationMode, change.Value, true);
                to.duration = change.turnsRemaining;
                any = true;
            }
        return any;
    }

    static Ability? Pass(Ability old, Entity heir, Action<Ability> prepare)
    {
        if (!heir.abilities.Alive() || old.Prefab.OrNone() is not { } template)
            return null;
        if (heir.abilities.GetAbility(template) is not [var held, ..])
            return heir.abilities.CreateAbility(template, prepare);
        prepare(held);
        return held;
    }

    /// <summary>The effects of the old ability of which something is left, each with its twin in the new.</summary>
    static IEnumerable<(AbilityEffect From, AbilityEffect To)> Lasting(Ability old, Ability given) =>
        old.AbilityEffects.Zip(given.AbilityEffects).Where(pair => pair.First.effectInstances.Count > 0);

    /// <summary>Makes a fresh copy a unit that another one has brought into the battle.</summary>
    public static void Hatch(Entity young, Entity parent, int biomassPaid, bool withBoosters)
    {
        (young.spawner, young.biomassToBuild) = (parent, biomassPaid);
        // First, or they would overwrite what the boosters add.
        young.SetUnitStats();
        if (withBoosters)
            PassBoosters(parent, young);
        young.Appear();
    }
}
