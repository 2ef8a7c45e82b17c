using ZORV_HORDE;
using ZORV_HORDE.Data;
using ZORV_HORDE.Waves;

/// <summary>Shows what a wave battle came to.</summary>
public sealed class RunSummary : Component
{
    /// <summary>Show the waves, the biomass that the swarm has eaten and that which still stands on the map.</summary>
    public Label? wavesSurvivedText, biomassGatheredText, biomassRemainingText;

    /// <summary>Show what the waves have paid.</summary>
    public Label? totalMutagenText, totalXPText;

    /// <summary>Shows the mutagen of the whole battle: most of it was paid for the dead, as they fell.</summary>
    public Label? battleMutagenText;

    /// <summary>Show the account's level, and how far it is from the next.</summary>
    public Label? accountLvlText, xpStatusText;

    /// <summary>Fill with the experience before the battle, and after it.</summary>
    public Picture currentXPfill = null!, gainedAndCurrentXPfill = null!;

    public static int Waves => WaveManager.Instance.OrNone()?.Arrived ?? 0;

    /// <summary>What the living humans are worth: those of the waves, and the civilians of the open sections.</summary>
    public static int RemainingBiomass => HordeManager.Instance.OrNone() is not { } map ? 0
        : (map._waveManager.OrNone()?.AllBelow<Entity>() ?? [])
            .Concat((map._environmentManager.OrNone()?.Sections.Living() ?? []).Where(section => section.isUnlock)
                .SelectMany(section => section.civilians.Living()))
            .Where(unit => unit.health.data.Value > 0).Sum(unit => unit.biomassWorth);

    static ZORV_Metadata Tables => PlayerState.Instance.MetaData!;

    /// <param name="showsMaxed">The level before the last is shown as the end of the road.</param>
    /// <returns>The account's level now.</returns>
    public long Show(WaveReward reward, bool showsMaxed)
    {
        wavesSurvivedText.Show($"x{Waves}");
        biomassRemainingText.Show(RemainingBiomass);
        biomassGatheredText.Show(BiomassManager.Instance.totalAccumulatedBiomass.Value);
        totalMutagenText.Show(reward.IsRefused ? $"{reward.Mutagen} {LocaliseUtil.GetTerm("ui/result/not_paid")}" : $"{reward.Mutagen}");
        totalXPText.Show(reward.Experience);
        battleMutagenText.Show(GameStateManager.Instance.deeds.GetValueOrDefault(BattleLedger.Mutagen));

        var (before, now) = (reward.ExperienceBefore, reward.ExperienceBefore + reward.Experience);
        var (was, reached) = (Tables.GetPlayerXPMetaDataFromXP(before)!, Tables.GetPlayerXPMetaDataFromXP(now)!);
        if (showsMaxed && Next(was).Account_Level == Tables.Player_XPs!.Count)
            ShowLevel("ui/result/level_maxed", was, 0, 0, span: 0);
        else
            ShowLevel("ui/result/level", reached, before - reached.Accumulated_XP, now - reached.Accumulated_XP,
                Next(reached).Accumulated_XP - reached.Accumulated_XP);
        return reached.Account_Level;
    }

    static Player_XP Next(Player_XP level) => Tables.GetPlayerXPMetaDataFromLevel(level.Account_Level + 1)!;

    /// <param name="span">From this level to the next; 0 where there is no next.</param>
    void ShowLevel(string term, Player_XP level, long before, long now, long span)
    {
        accountLvlText.Show(LocaliseUtil.Format(term, level.Account_Level));
        xpStatusText.Show(span > 0 ? $"{now} / {span}" : "-");
        (currentXPfill.Fill, gainedAndCurrentXPfill.Fill) = (Share(before), Share(now));

        float Share(long xp) => span > 0 ? Math.Clamp((float)xp / span, 0, 1) : 1;
    }
}
