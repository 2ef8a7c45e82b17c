using Brisko.Widget;

/// <summary>A player in the hive and the hunting grounds.</summary>
static class Brood
{
    /// <summary>The experience of account levels.</summary>
    public const long Second = 60, Third = 180, Last = 6200;

    public static StoreController Store => StoreController.Instance!;
    public static Dictionary<string, int> Levels => HubRun.Player.playerUnitLevels.unitLevels;
    public static PlayerUnitUpgradeView LevelPanel => PlayerUnitUpgradeView.Instance!;
    public static MutagenMenuAbilities Menu => MutagenMenuAbilities.Instance!;
    public static ScavengingPartyView HuntScreen => (ScavengingPartyView)HubRun.Widgets.GetWidget(WidgetName.SCAVENGINGHUNT)!;

    /// <summary>All that can be seen of the room's creatures, models and hunters, as "Brood/Grunt".</summary>
    public static List<string> InSight => Scenes.All<Entity>().ConvertAll(unit => $"{unit.Object.Parent!.Name}/{unit.Name}");

    public static void OpenHive(this HubRun hub) => hub.Run.Choose("Buildings/Hive/Open", seconds: 1);
    public static void OpenHunt(this HubRun hub) => hub.Run.Choose("Buildings/HuntingGrounds/Open", seconds: 1);

    /// <summary>Clicks on the body of the one of that name that is in sight.</summary>
    public static void Tap(this HubRun hub, string creature)
    {
        var body = Scenes.All<Entity>().Single(unit => unit.Name == creature).Transform.Position + Vector3.UnitY / 2;
        hub.Run.Click(Camera.Main!.ToScreen(body).AsVector2());
        hub.Settle();
    }

    public static void Grow(this HubRun hub, string creature)
    {
        hub.OpenHive();
        hub.Tap(creature);
        hub.Choose("Bar/Abilities");
    }
}
