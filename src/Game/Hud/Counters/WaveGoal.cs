using ZORV_HORDE.Waves;

/// <summary>Writes into the label beside it for how long the player has to hold out.</summary>
public sealed class WaveGoal : HudPiece
{
    protected override void OnCreate() => On.GameStart(() => Get<Label>().Show(WaveManager.Instance.OrNone()?.Goal is { } last
        ? LocaliseUtil.Format("ui/battle/waves_goal", last)
        : LocaliseUtil.GetTerm("ui/battle/waves_goal/endless")));
}
