/// <summary>What the lessons want to hear of besides the battle's news.</summary>
public static class TutorialEvents
{
    public static Action? onMasterHudInitialize;
    public static Action? onCameraRotation;
    public static Action? onCameraMovement;
    public static Action<Tile>? onTileHover;
    public static Action<Tile>? onTileSelect;

    /// <summary>The player orders an attack on this.</summary>
    public static Action<SceneObject>? onKill;
    public static Action<SceneObject>? onHover;
    public static Action<TurnManager.TurnType>? onEndTurn;
    public static Action<SceneObject?>? onTutObjectSelected;
    public static Action? onPlayerEntitySelected;
    public static Action? onGAKillCommand;
}
