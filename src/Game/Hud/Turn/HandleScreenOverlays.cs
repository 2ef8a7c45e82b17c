using UI.General;

/// <summary>The banners that pass over the battle, and the controls that are there only while the player may act.</summary>
public sealed class HandleScreenOverlays : GameBehaviour
{
    const float fadeSeconds = 1;

    static HandleScreenOverlays? hso;

    /// <summary>The controls of the player's turn; the first is the button that ends it.</summary>
    public List<SceneObject> swarmerUIObjects = [];

    /// <summary>The banner of the player's turn, and that of the humans'.</summary>
    public FadeInOutCanvasGroup playerTurnBanner = null!, humanTurnBanner = null!;

    /// <summary>The banner for a boss's arrival, and that for its death.</summary>
    public FadeInOutCanvasGroup bossTurnBanner = null!, victoryTurnBanner = null!;

    /// <summary>Darkens the edges while the humans move.</summary>
    public FadeInOutCanvasGroup vignette = null!;

    readonly Listening on = new();

    /// <summary>None where no battle is shown.</summary>
    public static HandleScreenOverlays? Instance => hso = hso.OrNone() ?? Scenes.First<HandleScreenOverlays>(inactive: true);

    /// <summary>The parts of the screen that banners fill now.</summary>
    public static List<Bounds> Banners => (Instance.OrNone()?.Overlays ?? []).Living()
        .FindAll(static banner => banner != hso!.vignette && banner.Object.Active && banner.canvasGroupAlpha > 0)
        .ConvertAll(static banner => FreePlace.Of((RectTransform)banner.Transform));

    public bool IsEndTurnButtonActive => swarmerUIObjects.GetSafe(0).OrNone() is { ActiveSelf: true };

    FadeInOutCanvasGroup[] Overlays => [playerTurnBanner, humanTurnBanner, bossTurnBanner, victoryTurnBanner, vignette];

    /// <summary>A scene or the level's script wants the player to do nothing.</summary>
    public static bool IsForbidden => CutsceneManager.CutscenePlaying && !Cutscene.current!.displayHUD
        || DisableUIPassiveEffect.IsInForce;

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        on.Add(BattlePulse.Instance.OnActivity, UpdateUIObjects);
        on.Add(CutsceneManager.Instance.onCutsceneFinish, UpdateUIObjects);
        on.Add(GlobalEventsManager.Instance.OnBossWaveKilledEvent, OnVictoryBossTurn);
    }

    protected override void OnDestroy() => on.End();

    public void ResetOverlays()
    {
        foreach (var overlay in Overlays)
        {
            overlay.canvasGroupAlpha = 0;
            overlay.Object.SetActive(false);
        }
    }

    public void ResetOverlaysSmooth() => Array.ForEach(Overlays, overlay => overlay.FadeOut(fadeSeconds));

    /// <summary>Shows or hides the player's controls. Once the battle is over they stay as its last screen left them.</summary>
    public void DisplayButtons(bool show)
    {
        if (!GameStateManager.IsOver)
            foreach (var control in swarmerUIObjects)
                control.OrNone()?.SetActive(show);
    }

    public void UpdateUIObjects()
    {
        if (TurnManager.IsPlayersTurn)
            DisplayButtons(!TurnManager.IsSomeoneDoingSomething && !IsForbidden);
    }

    public void OnBossSpawnTurn() => Run(AnnounceBoss());
    public void OnVictoryBossTurn() => Announce(victoryTurnBanner);

    /// <summary>The turn's own banner comes first, and then his scene, which hides the battle's screen and ends in the dark.</summary>
    IEnumerator AnnounceBoss()
    {
        do
            yield return null;
        while (FocusPointCam.Instance.OrNone() is { IsOverriding: true } || CutsceneManager.IsAnyDue
            || Singleton.GetSingletonOfType<FadePanel>().OrNone() is { Covers: true });
        Announce(bossTurnBanner);
    }

    void Announce(FadeInOutCanvasGroup banner)
    {
        ResetOverlaysSmooth();
        Pass(banner, fadesAfter: 1, within: 0.5f);
    }

    public static void Pass(FadeInOutCanvasGroup banner, float fadesAfter, float within)
    {
        banner.FadeIn(fadeSeconds);
        banner.FadeOut(within, fadesAfter, false);
    }
}
