public enum TooltipLocation { TopLeft, TopMiddle, TopRight, MiddleRight, BottomRight, BottomMiddle, BottomLeft, MiddleLeft }

/// <summary>Tells for some seconds what a thing is, on the screen or in the world, when the pointer comes over it.</summary>
public sealed class Tooltip : Component, IInteractable, IHoverListener
{
    const float endTimer = 5;

    /// <summary>A term, or the words themselves; "%break%" draws a line.</summary>
    [Term] public string tooltip = "";

    /// <summary>On which side of the thing, or of the pointer, the panel stands.</summary>
    public TooltipLocation location = TooltipLocation.TopRight;

    /// <summary>Moves the panel from the side on which it stands.</summary>
    public Vector2 offset;

    /// <summary>A panel that would leave the screen goes to the other side.</summary>
    public bool enableScreenResolver = true;

    /// <summary>Gives the words to show, in place of the term.</summary>
    public Func<string>? getTooltip;

    Routine? showing;
    bool hovered;

    public bool IsShowing => Tooltips.Instance.OrNone()?.Current == this;

    public string Text => (getTooltip?.Invoke() ?? LocaliseUtil.LabelText(tooltip))
        .Replace("%break%", LineBreak(13, 140, "#55"), StringComparison.Ordinal);

    /// <summary>The fog hides the thing that the tooltip is about. A door is seen from either side.</summary>
    public bool IsFogged => Above<Door>().OrNone() is { } door ? !FogOfWarManager.IsDoorVisible(door)
        : Above<GridObject>().OrNone()?.tile.OrNone() is { } tile
            && tile.tileFOW.fowState != TileVisibilityState.Visible;

    /// <summary>
    /// The player sees the thing and has the turn. In the world he also still points at it, and isn't watching what he has just
    /// ordered.
    /// </summary>
    bool IsOfUse => !IsFogged && (!TurnManager.Instance.Alive()
        || TurnManager.IsPlayersTurn && (Transform is RectTransform || hovered && !TurnManager.IsSomeoneDoingSomething));

    public static string LineBreak(int length, int size, string alpha) =>
        $"<alpha={alpha}><size={size}%>{new string('—', length)}</size></color>";

    public void OnPointerEnter() => OnHoverEnter();
    public void OnPointerExit() => OnHoverExit();
    public void OnHoverExit() => hovered = false;
    public void OnClick() { }

    public void OnHoverEnter()
    {
        if (hovered)
            return;
        hovered = true;
        if (TurnManager.Instance.Alive() && !TurnManager.IsPlayersTurn)
            return;
        showing?.Stop();
        showing = Run(Show());
    }

    IEnumerator Show()
    {
        while (hovered && !IsOfUse)
            yield return null;
        if (hovered)
            ShowToolip();
        for (var left = endTimer; IsShowing && IsOfUse && left > 0; left -= Time.Step)
            yield return null;
        HideTooltip();
    }

    public void ShowToolip() => Tooltips.Instance.OrNone()?.AddTooltip(this, Transform as RectTransform);

    /// <summary>Takes this tooltip's panel away; another's stays.</summary>
    public void HideTooltip()
    {
        if (IsShowing)
            Tooltips.Instance!.HideTooltip();
    }

    protected override void OnDisable()
    {
        hovered = false;
        HideTooltip();
    }
}
