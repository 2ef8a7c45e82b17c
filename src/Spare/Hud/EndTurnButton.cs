namespace UI.Battle;

/// <summary>Ends the turn when a pointer is held on it, from the first moment; sliding off lets go.</summary>
public sealed class EndTurnButton : TurnEnder, IHoverListener
{
    bool wasPointerDown;

    public override void OnPointerDown(Vector2 at)
    {
        wasPointerDown = Button.Interactable;
        if (wasPointerDown)
            BeginHold();
    }

    public void OnPointerEnter() { }
    public void OnPointerExit() => Release();

    protected override void Release()
    {
        if (wasPointerDown)
            EndHold();
        wasPointerDown = false;
    }
}
