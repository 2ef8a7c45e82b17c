using System.Reflection;
using static WaveRun;

/// <summary>What a designer wants to know of one battle. It counts from its beginning on.</summary>
sealed class PlayedBattle
{
    /// <summary>How one kind of alien has fared.</summary>
    public sealed class Fate
    {
        public int Came, Killed, Fell;
    }

    readonly HashSet<Entity> known = [];
    readonly double begun = Time.RealNow;
    readonly Clicks clicks;

    public PlayedBattle(TestRun run, WavePlayer player)
    {
        Player = player;
        run.Orders = (IOrders)(object)(clicks = Clicks.For(run.Orders));
        player.OnRound = () => Raid.Swarm.FindAll(known.Add).ForEach(unit => FateOf(unit).Came++);
        GlobalEventsManager.Instance.OnClaimMutagen.Add(paid => Mutagen += paid);
        GlobalEventsManager.Instance.onEntityDeath.Add(Count);
        GlobalEventsManager.Instance.onPreEntityAttacked.Add((_, prey, blow) =>
        {
            if (prey.HasLabel("Human"))
                (Blows, Surprises) = (Blows + 1, Surprises + (blow.defenderUnaware ? 1 : 0));
        });
        _ = new Overseer(Standstills.Add);
    }

    public WavePlayer Player { get; }
    public GameState End { get; private set; }
    public int Wave { get; private set; }
    public int Sections { get; private set; }

    /// <summary>For the run, and for whom it has killed.</summary>
    public int Mutagen { get; private set; }

    /// <summary>That a person needs for it: what he watches, and a few seconds for each order.</summary>
    public double Minutes { get; private set; }

    /// <summary>At humans, and those of them who expected no harm.</summary>
    public int Blows { get; private set; }
    public int Surprises { get; private set; }

    public Dictionary<string, Fate> Fates { get; } = [];
    public int? FirstPurchase => (Player as CarefulPlayer)?.FirstPurchase;

    /// <summary>Who stood where, though nothing kept him.</summary>
    public List<string> Standstills { get; } = [];

    /// <summary>Before the scene goes.</summary>
    public void Close() => (End, Wave, Sections, Minutes) =
        (State, Arrived, Map.totalSectionUnlocked, (Time.RealNow - begun + clicks.Count * Clicks.Seconds) / 60);

    void Count(Entity dead)
    {
        Mutagen += dead.mutagenWorth;
        if (dead.HasLabel("Human") && dead.lastDamage.Attacker.OrNone()?.Get<Entity>().OrNone() is { } killer)
            FateOf(killer).Killed++;
        else if (dead.HasLabel("Alien") && !dead.HasLabel("Pile"))
            FateOf(dead).Fell++;
    }

    // What burns on in a human counts as his own deed.
    Fate FateOf(Entity unit)
    {
        var name = unit.HasLabel("Human") ? "(acid)" : unit.identifier;
        return Fates.GetValueOrDefault(name) ?? (Fates[name] = new());
    }
}

/// <summary>Counts a player's orders.</summary>
public class Clicks : DispatchProxy
{
    /// <summary>In which a person finds and gives one.</summary>
    public const int Seconds = 4;

    IOrders orders = null!;

    public int Count { get; private set; }

    internal static Clicks For(IOrders orders)
    {
        var clicks = (Clicks)Create<IOrders, Clicks>();
        clicks.orders = orders;
        return clicks;
    }

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        // That one is asked for in every frame.
        if (targetMethod!.Name != nameof(IOrders.Attend))
            Count++;
        return targetMethod.Invoke(orders, BindingFlags.DoNotWrapExceptions, null, args, null);
    }
}

/// <summary>Many battles in a short table.</summary>
static class BalanceReport
{
    public static IEnumerable<string> Of(List<PlayedBattle> played)
    {
        yield return $"won {played.Count(battle => battle.End == GameState.Victory)} of {played.Count}"
            + $", came to wave {Mean(battle => battle.Wave):F1} in {Mean(battle => battle.Player.Story.Count):F0} rounds";
        yield return (Mean(battle => battle.FirstPurchase) is { } wave ? $"first section in wave {wave:F1}" : "no section bought")
            + $", by wave 5 in {played.Count(battle => battle.FirstPurchase <= 5)}, held {Mean(battle => battle.Sections):F1} at the end";
        yield return $"{played.Sum(battle => battle.Standstills.Count)} humans stood still";
        yield return $"earned {Mean(battle => battle.Mutagen):F0} mutagen, {played.Min(battle => battle.Mutagen)} at least, "
            + $"{played.Sum(battle => battle.Mutagen) / played.Sum(battle => battle.Minutes):F0} a minute";

        yield return $"struck {Mean(battle => battle.Blows):F0} times, {Mean(battle => battle.Surprises):F0} of them who suspected nothing";

        yield return $"{"each battle",-26} {"came",6} {"killed",6} {"fell",6}";
        foreach (var (name, fates) in Sorted(battle => battle.Fates))
            yield return $"{name,-26} {Each(fates.Sum(fate => fate.Came))} {Each(fates.Sum(fate => fate.Killed))} "
                + Each(fates.Sum(fate => fate.Fell));
        yield return $"{"",-26} {"used",6}";
        foreach (var (name, uses) in Sorted(battle => battle.Player.Used))
            yield return $"{name,-26} {Each(uses.Sum())}";

        double? Mean(Func<PlayedBattle, int?> value) => played.Average(value);
        IEnumerable<(string Name, List<T> Values)> Sorted<T>(Func<PlayedBattle, Dictionary<string, T>> named) => played.SelectMany(named)
            .GroupBy(one => one.Key, one => one.Value).OrderBy(group => group.Key).Select(group => (group.Key, group.ToList()));
        string Each(int sum) => $"{(float)sum / played.Count,6:F1}";
    }
}
