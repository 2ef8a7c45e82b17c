using Tarnwick.Saving;

/// <summary>How the battle stands.</summary>
public enum GameState { InProgress, Victory, Loss }

/// <summary>Keeps the battle's outcome.</summary>
public sealed class GameStateManager : Component
{
    [GameSave] public GameState currentGameState;

    /// <summary>Tells this battle from any other, through all its saves; empty in saves from before there was one.</summary>
    [GameSave] public string battleId = "";

    public readonly EventList onWin = new();
    public readonly EventList onLose = new();

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static GameStateManager Instance { get; private set; } = null!;

    /// <summary>Setting it tells who waits for the end; they still read the old state.</summary>
    public GameState CurrentGameState
    {
        get => currentGameState;
        set
        {
            if (value != currentGameState && value == GameState.Victory)
                onWin.Raise();
            else if (value != currentGameState && value == GameState.Loss)
                onLose.Raise();
            currentGameState = value;
        }
    }

    protected override void OnCreate()
    {
        Instance = this;
        currentGameState = GameState.InProgress;
        if (!LoadLevelManager.loadingFromSlot)
            battleId = $"{Guid.NewGuid():N}";
    }
}
