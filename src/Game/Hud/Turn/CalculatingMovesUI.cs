/// <summary>Says that the sides change: by a sound and a banner, and by giving or taking the player's controls.</summary>
public sealed class CalculatingMovesUI : HudPiece
{
    /// <summary>Seconds until each side's banner fades.</summary>
    public float alienBannerShowDuration, humanBannerShowDuration;

    /// <summary>Seconds that its fading takes.</summary>
    public float alienBannerFadeAnimDuration, humanBannerFadeAnimDuration;

    [GameSave] bool isFirstTurn = true;

    static HandleScreenOverlays Overlays => HandleScreenOverlays.Instance!;

    protected override void OnFirstStep() => On.TurnStart(OnTurnStart);

    void OnTurnStart(TurnManager.TurnType turn)
    {
        // The battle has only just faded in. A saved one begins within a turn, so its first start is a change of sides.
        var isOpening = isFirstTurn && turn == TurnManager.TurnType.Alien;
        isFirstTurn = false;
        if (isOpening)
            return;
        var isHuman = turn == TurnManager.TurnType.Human;
        if (GlobalAudioManager.BattleSounds is { } sounds)
            (isHuman ? sounds.onTurnStartHuman : sounds.onTurnStartAlien).PostOnPlayerListener();
        Overlays.ResetOverlays();
        if (isHuman)
            ShowHumanTurnBanner();
        else
            ShowAlienTurnBanner();
        Overlays.DisplayButtons(TurnManager.IsPlayersTurn);
    }

    public void ShowAlienTurnBanner() =>
        HandleScreenOverlays.Pass(Overlays.playerTurnBanner, alienBannerShowDuration, alienBannerFadeAnimDuration);

    public void ShowHumanTurnBanner()
    {
        HandleScreenOverlays.Pass(Overlays.humanTurnBanner, humanBannerShowDuration, humanBannerFadeAnimDuration);
        Overlays.vignette.FadeIn(1);
    }
}
