/// <summary>
/// What a player has reached and never agreed to lose. Some save must hold each of it, and "Continue" lead to what he has played
/// last.
/// </summary>
sealed class Memory
{
    readonly List<Standing> reached = [];
    Standing? now, latest;

    /// <summary>He sees it, and has done nothing there yet.</summary>
    public void Open(Standing found) => now = reached.Find(found.IsSame) ?? found;

    /// <summary>He has come there from where he was.</summary>
    public void Reach(Standing next)
    {
        GiveUp();
        reached.RemoveAll(next.Holds);
        reached.Add(now = latest = next);
    }

    /// <summary>He has come there, and was told that it can't be saved.</summary>
    public void ReachUnsaved(Standing next)
    {
        if (next.Battle == "")
            GiveUp();
        (now, latest) = (next, null);
    }

    /// <summary>He has agreed to lose the battle, but not what it began with.</summary>
    public void GiveUp()
    {
        if (now is { Battle: not "" } && reached.RemoveAll(one => one.Battle != "" && now.Holds(one)) > 0)
            reached.Add(now = latest = now.BetweenBattles);
    }

    /// <summary>He has agreed to lose whatever this save holds.</summary>
    public void Delete(Standing gone)
    {
        reached.RemoveAll(gone.Holds);
        latest = null;
    }

    /// <summary>The battle waits for him, and he may go on with something else.</summary>
    public void Leave()
    {
        if (now == latest)
            latest = now?.BetweenBattles;
        now = now?.BetweenBattles;
    }

    /// <summary>Answers what is lost; none when nothing is.</summary>
    public string? FindLoss(List<Standing> saves, Standing? continued)
    {
        if (reached.Find(one => !saves.Exists(save => save.Holds(one))) is { } lost)
            return $"No save holds: {lost}";
        return latest is null || continued?.Holds(latest) == true ? null : $"'Continue' leads to: {continued}\ninstead of: {latest}";
    }
}
