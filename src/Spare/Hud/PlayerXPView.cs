/// <summary>The account's level, and a bar for the way to the next.</summary>
public sealed class PlayerXPView : Component
{
    /// <summary>The bar.</summary>
    public Slider xpSlider = null!;

    /// <summary>Show the levels at the bar's two ends, and the account's own.</summary>
    public Label? minLevelText, maxLevelText, curretAccountLevel;

    protected override void OnEnable()
    {
        var (tables, xp) = (PlayerState.Instance.MetaData, PlayerState.Instance.userXP.userXP.playerXP);
        if (tables?.GetPlayerXPMetaDataFromXP(xp) is not { } level)
        {
            Log.Error($"Missing Player_XP metadata at playerXP amount: {xp}");
            return;
        }
        var next = tables.GetPlayerXPMetaDataFromLevel(level.Account_Level + 1)!;
        var isMaxed = level.Account_Level == tables.Player_XPs!.Count;
        minLevelText.Show($"L{level.Account_Level - (isMaxed ? 1 : 0)}");
        maxLevelText.Show($"L{next.Account_Level}");
        curretAccountLevel.Show(level.Account_Level);
        (xpSlider.Low, xpSlider.High) = (isMaxed ? 0 : level.Accumulated_XP, next.Accumulated_XP);
        xpSlider.Value = isMaxed ? next.Accumulated_XP : xp;
    }
}
