/*
 * Asks PlayerState for the present experience plus 35 after a delay; the present value is read
 * when the delay ends.
 */
using QUON.Utils;

/// <summary>Tries out whether experience reaches the backend.</summary>
public sealed class PlayerDebuggerPanel : Singleton<PlayerDebuggerPanel>
{
    public void UpdatePlayerXp() => After(10, () => PlayerState.Instance.UpdatePlayerXP(
        PlayerState.Instance.userXP.userXP.playerXP + 35,
        result => Log.Info($"Player XP Data Updated: {result}"),
        error => Log.Error($"Player XP Data Updated: {error}")));
}
