/// <summary>Covers a battle that is over, and says how it ended.</summary>
public abstract class EndScreen : Component
{
    const float hushSeconds = 1;

    static EndScreen? opened;

    /// <summary>All that is seen of the end screen.</summary>
    public SceneObject? ui;

    /// <summary>The battle's buttons, hidden from its end on.</summary>
    public SceneObject? endTurnButton, menuButton;

    /// <summary>One lies over the battle.</summary>
    public static bool IsAnyOpen => opened.OrNone()?.ui.OrNone() is { Active: true };

    protected override void OnCreate() => Disable();
    protected override void OnDisable() => TarnwickCursor.DisplayControllerCursor(false);

    public void Disable() => ui.OrNone()?.SetActive(false);

    protected void Open()
    {
        opened = this;
        ui.OrNone()?.SetActive(true);
        endTurnButton.OrNone()?.SetActive(false);
        menuButton.OrNone()?.SetActive(false);
        BackgroundMusicManager.Instance.OrNone()?.End();
        SFXAudioManager.Instance.OrNone()?.GameOverTransition(hushSeconds);
    }

    /// <summary>Opens it in place of the whole battle.</summary>
    protected void Show(SoundEvent music)
    {
        CanvasCameraManager.Instance.OrNone()?.ToggleGameplayCanvas(false);
        Open();
        music.Post(Object);
    }
}

/// <summary>Tells the player that the mission is won.</summary>
public sealed class WinScreen : EndScreen
{
    /// <summary>The ways on, of which the mission's end shows one.</summary>
    public SceneObject? nextLevelContinue, endGameContinue, betaLevelContinue;

    /// <summary>None outside a mission: who may run there asks <c>Alive()</c>.</summary>
    public static WinScreen Instance { get; private set; } = null!;

    public Mission? RecentlyCompletedMission => GameStateManager.Instance.currentGameState == GameState.Victory
        ? CampaignProgress.Instance.OrNone()?.LoadedMission
        : null;

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    public void Enable()
    {
        Open();
        CompleteMission();
    }

    public void CompleteMission() => GameStateManager.Instance.End(GameState.Victory);
}

/// <summary>Tells the player that the mission is lost.</summary>
public sealed class LoseScreen : EndScreen
{
    /// <summary>Heard when it opens.</summary>
    public AudioLibrary? loseSound;

    /// <summary>None outside a mission: who may run there asks <c>Alive()</c>.</summary>
    public static LoseScreen Instance { get; private set; } = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    /// <param name="delay">In seconds.</param>
    public void Enable(float delay) => After(delay, Do);

    public void Do()
    {
        Open();
        GameStateManager.Instance.End(GameState.Loss);
        loseSound.OrNone()?.PlayClip(Transform.Position);
    }
}
