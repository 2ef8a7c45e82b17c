using Brisko.Widget;

/// <summary>A player in the hive and the hunting grounds.</summary>
static class Brood
{
    /// <summary>The experience of account levels.</summary>
    public const long Second = 30, Third = 60, Last = 6200;

    public static StoreController Store => StoreController.Instance!;
    public static Dictionary<string, int> Levels => HubRun.Player.playerUnitLevels.unitLevels;
    public static PlayerUnitUpgradeView LevelPanel => PlayerUnitUpgradeView.Instance!;
    public static MutagenMenuAbilities Menu => MutagenMenuAbilities.Instance!;
    public static ScavengingPartyView HuntScreen => (ScavengingPartyView)HubRun.Widgets.GetWidget(WidgetName.SCAVENGINGHUNT)!;

    /// <summary>All that can be seen of the room's creatures, models and hunters, as "Brood/Grunt".</summary>
    public static List<string> InSight => Scenes.All<Entity>().ConvertAll(unit => $"{unit.Object.Parent!.Name}/{unit.Name}");

    /// <summary>The step of the hub's lessons whose prompt is seen, as "HuntLesson/Claim".</summary>
    public static string? Step =>
        Tutorial.Instance!.Current.OrNone() is { } step ? $"{step.Object.Parent!.Name}/{step.Name}" : null;

    public static void OpenHive(this HubRun hub) => hub.Run.Choose("Buildings/Hive/Open", seconds: 1);
    public static void OpenHunt(this HubRun hub) => hub.Run.Choose("Buildings/HuntingGrounds/Open", seconds: 1);

    /// <summary>Clicks on the body of the one of that name that is in sight.</summary>
    public static void Tap(this TestRun run, string creature)
    {
        var body = Scenes.All<Entity>().Single(unit => unit.Name == creature).Transform.Position + Vector3.UnitY / 2;
        run.Click(Camera.Main!.ToScreen(body).AsVector2());
        run.Seconds(0.6f);
    }

    /// <summary>Drags the room with the finger, and holds it so long.</summary>
    public static void Pull(this TestRun run, Vector2 from, Vector2 to, float seconds = 1.5f)
    {
        run.Point(from);
        Signals.Press(Key.MouseLeft);
        run.Frames(1);
        run.Point(to);
        run.Seconds(seconds);
        Signals.Release(Key.MouseLeft);
        run.Frames(1);
    }

    /// <summary>Until the step's prompt is there, and typed to its end.</summary>
    public static void Read(this TestRun run, string step)
    {
        run.Until(() => Step == step);
        run.Until(() => Tutorial.Instance!.lastTut!.Below<TypeWriterEffect>()!.textComplete);
    }

    public static void Follow(this TestRun run, string step, string control)
    {
        run.Read(step);
        run.Choose(control);
    }

    public static void Grow(this HubRun hub, string creature)
    {
        hub.OpenHive();
        hub.Run.Tap(creature);
        hub.Choose("Bar/Abilities");
    }
}
