/// <summary>What the lessons want to hear of besides the battle's news.</summary>
public static class TutorialEvents
{
    public static readonly EventList onMasterHudInitialize = new();
    public static readonly EventList onCameraRotation = new();
    public static readonly EventList onCameraMovement = new();
    public static readonly EventList<Tile> onTileHover = new();
    public static readonly EventList<Tile> onTileSelect = new();

    /// <summary>The player orders an attack on this.</summary>
    public static readonly EventList<SceneObject> onKill = new();
    public static readonly EventList<SceneObject> onHover = new();
    public static readonly EventList<TurnManager.TurnType> onEndTurn = new();
    public static readonly EventList<SceneObject?> onTutObjectSelected = new();

    /// <summary>Nothing raises it.</summary>
    public static readonly EventList onPlayerEntitySelected = new();
    public static readonly EventList onGAKillCommand = new();
}
