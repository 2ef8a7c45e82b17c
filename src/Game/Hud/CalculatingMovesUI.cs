using UI.General;

/// <summary>Says whose turn it is: by a line that stays, and by a banner and a sound when it changes.</summary>
public sealed class CalculatingMovesUI : Component
{
    const float fadeSeconds = 0.3f;

    /// <summary>How one side's turn is announced.</summary>
    public sealed class Announcement
    {
        /// <summary>Seen as long as the turn lasts.</summary>
        public SceneObject line = null!;

        /// <summary>Seen for a moment when it begins.</summary>
        public FadeInOutCanvasGroup banner = null!;
        public SoundEvent sound;
    }

    public Announcement aliens = new();
    public Announcement humans = new();

    /// <summary>Counts the rounds.</summary>
    public Label round = null!;

    /// <summary>Seconds before a banner fades.</summary>
    public float bannerShowDuration = 1.3f;

    protected override void OnEnable() => GlobalEventsManager.Instance.onStartTurn += OnTurnStart;
    protected override void OnDisable() => GlobalEventsManager.Instance.onStartTurn -= OnTurnStart;

    void OnTurnStart(TurnManager.TurnType _turn)
    {
        var (begins, over) = _turn == TurnManager.TurnType.Human ? (humans, aliens) : (aliens, humans);
        round.Text = $"Round {TurnManager.Instance.turnsPassed + 1}";
        begins.line.SetActive(true);
        over.line.SetActive(false);
        over.banner.Object.SetActive(false);
        // The battle has only just faded in.
        if (TurnManager.Instance.turnCount == 1)
            return;
        begins.banner.FadeIn(fadeSeconds);
        begins.banner.FadeOut(fadeSeconds, delay: bannerShowDuration);
        begins.sound.Post(Object);
    }
}
