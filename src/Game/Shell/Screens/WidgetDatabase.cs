using QUON.Utils;

namespace Brisko.Widget;

/// <summary>The screens of the menus.</summary>
public enum WidgetName
{
    MAINMENU, HUD, CHARACTER_SELECTION, LEVEL_SELECTION, LOADING, LEVEL_COMPLETE, LEVEL_FAILED, PAUSE, HIVE, SIDEMENU, INSHOP,
    PROMOTIONS, ITEMOPEN, SCAVENGINGHUNT, HNTINGGROUNDS_CONFIRMATION, LEADERBOARD, INVENTORY, FEEDBACK, INGAME_INVENTORY,
    UILOADING, MAILBOX, MAILOPEN, SHOPCONFIRMATION, CHALLENGES, BATTLE, CHALLENGESREWARDS, ACCESSORYLOADING, NOTIFICATION,
    QUIT, OPTION, HUDMANAGERS, FRIENDS,
}

public sealed class WidgetData
{
    /// <summary>The screen.</summary>
    public WidgetName Id;

    /// <summary>The address of its template.</summary>
    public string perfabPath = "";

    /// <summary>It is made once, and only hidden when it is closed.</summary>
    public bool PoolOnLoad;
}

/// <summary>Which template each screen is made from.</summary>
public sealed class WidgetDatabase : Component, IChecked
{
    public const string Address = "shell/WidgetDatabase";

    /// <summary>A row for each screen.</summary>
    public List<WidgetData> database = [];

    public void Check(Mistakes mistakes)
    {
        foreach (var row in database.Where(row => !TemplateOf(ResourceHelper.Load(row.perfabPath)).Alive()))
            mistakes.Add(nameof(database), $"{row.Id}: '{row.perfabPath}' is no template with a screen on it");
    }

    internal static Widget? TemplateOf(AssetHandle handle) => (handle.Result as SceneObject).OrNone()?.Get<Widget>();
}
