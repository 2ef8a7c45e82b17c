/*
 * Writes the player's name, level and progress once the player is known; BuildingWidget calls
 * UpdateView again whenever it updates.
 */
namespace UI.MainMenu;

/// <summary>The player's name, level, and way to the next one.</summary>
public sealed class PlayerInfo : Component
{
    /// <summary>Fills toward the next level.</summary>
    public Picture? xpSlider;

    /// <summary>Show the name and the level.</summary>
    public Label? playerName, currentAccountLevel;

    public void UpdateView()
    {
        var player = PlayerState.Instance;
        playerName.OrNone()?.Text = player.USER_NAME ?? "";
        var xp = player.userXP.userXP.playerXP;
        // If either row is missing, only the name is new; bar and level keep what they showed.
        if (player.MetaData?.GetPlayerXPMetaDataFromXP(xp) is not { } row)
            Log.Error($"Missing Player_XP metadata at playerXP amount: {xp}");
        else if (player.MetaData.GetPlayerXPMetaDataFromLevel(row.Account_Level + 1) is not { } next)
            Log.Error($"Missing Player_XP metadata at account level: {row.Account_Level + 1}");
        else
        {
            // With rows at 100 and 300, 150 points fill 50 / 200 = 0.25. When the lookup gives the
            // same row again, the bar is full, which also avoids dividing by zero.
            xpSlider.OrNone()?.Fill = next == row
                ? 1 : (float)(xp - row.Accumulated_XP) / (next.Accumulated_XP - row.Accumulated_XP);
            currentAccountLevel.OrNone()?.Text = LocaliseUtil.Format("hub/level", row.Account_Level);
        }
    }

    protected override void OnFirstStep() => this.WhenPlayerIsKnown(UpdateView);
}
