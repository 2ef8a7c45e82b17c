/// <summary>Hurries the humans' turn: each click takes the next speed.</summary>
public sealed class SpeedUpButton : GameBehaviour, IClickListener, IChecked
{
    public sealed class SpeedTierSetting
    {
        /// <summary>The arrows that are seen at this speed.</summary>
        public List<SceneObject> speedArrowIconObjects = [];

        /// <summary>How many times as fast the humans' turn runs.</summary>
        public int timeScale = 1;
    }

    /// <summary>The speeds through which clicks lead; every turn begins with the first.</summary>
    public List<SpeedTierSetting> speedTierSettings = [];

    readonly Listening on = new();
    int timeScaleSelectionIndex;

    public void Check(Mistakes mistakes)
    {
        if (speedTierSettings.Count == 0)
            mistakes.Add(nameof(speedTierSettings), "needs one speed at least");
    }

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        on.TurnStart(OnStartTurn);
        on.Add(GlobalEventsManager.Instance.onGameOver, () => SelectTier(0));
        Object.SetActive(false);
    }

    protected override void OnDestroy() => on.End();

    void OnStartTurn(TurnManager.TurnType turn)
    {
        SelectTier(0);
        // A new player is to see what the humans do.
        Object.SetActive(!TurnManager.IsPlayersTurn && !Lesson.IsToCome);
    }

    /// <summary>A controller has no pointer in the humans' turn: what ends the player's hurries theirs.</summary>
    protected override void OnStep()
    {
        if (PlayerBindings.IsController && HUD.HearsPress(PlayerBindings.Instance.playerActions.endTurn))
            OnPointerClick();
    }

    public void OnPointerClick() => SelectTier((timeScaleSelectionIndex + 1) % speedTierSettings.Count);

    void SelectTier(int tier)
    {
        speedTierSettings[timeScaleSelectionIndex].speedArrowIconObjects.ForEach(arrow => arrow.SetActive(false));
        timeScaleSelectionIndex = tier;
        speedTierSettings[tier].speedArrowIconObjects.ForEach(arrow => arrow.SetActive(true));
        TimeManager.Instance.standardTime = TimeManager.Instance.currentTime = speedTierSettings[tier].timeScale;
    }
}
