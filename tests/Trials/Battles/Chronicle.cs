/// <summary>All that a battle has decided: where everybody went, whom he saw and heard, what he paid and lost.</summary>
sealed class Chronicle
{
    /// <summary>So many lines lead up to a difference.</summary>
    const int context = 20;

    readonly List<Entity> known = [];
    readonly List<(string Who, string What)> lines = [];

    public Chronicle()
    {
        var news = GlobalEventsManager.Instance;
        news.onStartTurn.Add(side => lines.Add(("The battle", $"comes to the {side}s' turn with the luck {Chance.State}")));
        news.onEntityReachedTile.Add((unit, _, _) => Tell(unit, "comes"));
        news.onAPChanged.Add((old, now, unit) => Tell(unit, $"has {now} points", unit.IsAlive && old != now));
        news.onAAChanged.Add((old, now, unit) => Tell(unit, $"has {now} blows", unit.IsAlive && old != now));
        news.onHealthChanged.Add((old, now, unit) => Tell(unit, $"has {now} health", old != now));
        news.onAlertStateChange.Add((unit, old, now) => Tell(unit, $"is {now}", old != now));
        news.onEnterVision.Add((unit, seen) => Tell(unit, $"sees {Name(seen)}", unit.faction != seen.faction));
        news.onSoundHeard.Add(unit => Tell(unit, "hears something", unit.IsAlive));
        news.onAbilityActivate.Add((template, _, unit) => Tell(unit, $"uses {template.Name}"));
        news.onEntityAttacked.Add((unit, prey) => Tell(unit, $"strikes {Name(prey)}"));
        news.onHidingSpotEntered.Add(spot => Tell(spot.occupier!, "hides"));
        // The dead go when their figures have shown it.
        news.onEntityExiled.Add(unit => Tell(unit, "is gone", unit.health.data.Value > 0));
        news.onDoorOpened.Add((door, _) => lines.Add(($"The door at {door.Transform.Position:F0}", "opens")));
    }

    public int Length => lines.Count;

    /// <summary>
    /// What somebody does otherwise there, for the first time, and what has led to it; none where all do the same. Each is held against
    /// himself: who has no part in a matter may be a moment earlier or later.
    /// </summary>
    public string? FirstDifference(Chronicle other)
    {
        var theirs = other.lines.ToLookup(static line => line.Who, static line => line.What);
        var told = new Dictionary<string, int>();
        for (var i = 0; i < lines.Count; i++)
        {
            var (who, what) = lines[i];
            var at = told[who] = told.GetValueOrDefault(who) + 1;
            if (theirs[who].ElementAtOrDefault(at - 1) is var instead && instead != what)
                return $"{who} {what}, and there {instead ?? "does nothing more"}. Before that:\n"
                    + string.Join('\n', lines.Take(i).TakeLast(context).Select(static line => $"  {line.Who} {line.What}"));
        }
        return other.lines.Count > lines.Count ? other.FirstDifference(this) : null;
    }

    void Tell(Entity unit, string what, bool isNews = true)
    {
        if (isNews)
            lines.Add((Name(unit), $"{what} on {unit.CurrentTile}"));
    }

    /// <summary>With a number, since many bear the same.</summary>
    string Name(Entity unit)
    {
        if (!known.Contains(unit))
            known.Add(unit);
        return $"{unit.Name} {known.IndexOf(unit)}";
    }
}
