/// <summary>Saves the battle where the level wants it.</summary>
public sealed class CheckpointAction : GameAction
{
    /// <summary>How often the player's wishes for the camera are still to be refused: they were meant for the save's screen.</summary>
    public static int inputAfterSave;
}
