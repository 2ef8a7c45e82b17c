using Tarnwick.Saving;
using ZORV_HORDE;

/// <summary>How the battle stands.</summary>
public enum GameState { InProgress, Victory, Loss }

/// <summary>
/// Decides the battle, once, and books in the same moment what was won and earned. Whatever is shown of the end comes later, and
/// the player may miss it.
/// </summary>
public sealed class GameStateManager : Component
{
    [GameSave] public GameState currentGameState;

    /// <summary>Tells this battle from any other, through all its saves.</summary>
    [GameSave] public string battleId = $"{Guid.NewGuid():N}";

    /// <summary>How much of what pays or counts for the account was done in this battle. A load takes it back.</summary>
    [GameSave] public Dictionary<string, int> deeds = [];

    /// <summary>The instants of this battle's saves that haven't led here: an earlier one was loaded after them.</summary>
    [GameSave] public List<string> undone = [];

    public readonly EventList onWin = new();
    public readonly EventList onLose = new();

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static GameStateManager Instance { get; private set; } = null!;

    /// <summary>The open battle is decided: nobody acts any more, and there is nothing to save. False outside a battle.</summary>
    public static bool IsOver => Instance.OrNone() is { currentGameState: not GameState.InProgress };

    public GameState CurrentGameState { get => currentGameState; set => End(value); }

    /// <summary>What a wave battle has paid; none before its end.</summary>
    public WaveReward? Reward { get; private set; }

    protected override void OnCreate()
    {
        Instance = this;
        currentGameState = GameState.InProgress;
    }

    /// <summary>The first end counts. Who waits for it still reads the old state.</summary>
    public void End(GameState outcome)
    {
        if (currentGameState != GameState.InProgress || outcome == GameState.InProgress)
            return;
        (outcome == GameState.Victory ? onWin : onLose).Raise();
        currentGameState = outcome;
        if (HordeManager.Instance.Alive())
            Reward = WaveReward.Book(outcome);
        else if (outcome == GameState.Victory)
            BookMission();
        if (CampaignProgress.Instance.OrNone()?.LoadedMission.Alive() == true)
            SaveManager.SaveCampaign().Forget();
    }

    static void BookMission()
    {
        if (CampaignProgress.Instance.OrNone()?.LoadedMission.OrNone() is not { } mission)
        {
            Log.Info("Won game but there was no loaded mission!?");
            return;
        }
        if (mission.applyMissionScore)
            Scenes.First<MissionStats>().OrNone()?.StoreStats();
        mission.victories++;
        mission.completed = mission.hasDoneCompleteCheckpoint = true;
        CheckpointAction.PerformSave("campaign/checkpoint");
    }
}
