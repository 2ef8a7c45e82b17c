/// <summary>Ends the player's turn when a pointer or a controller's button is held; a key does it at once.</summary>
public sealed class EndTurnButton : TurnEnder
{
    // A touch in passing asks for nothing.
    const float delay = 0.15f;
    Routine? press;

    /// <summary>
    /// The key has done something else, and counts no more until it is let go. One that was down before the battle was there has loaded it,
    /// and one that was down before the turn began has hurried the humans.
    /// </summary>
    bool isKeySpent = true;

    /// <summary>
    /// Seconds for which the player has had his turn. Who presses the key as soon as he has it back has meant the last one; who has to hold
    /// a button for it means this one.
    /// </summary>
    float sinceStart;

    public static bool CanEndTurn => HUD.Hears(Command) && TurnManager.Instance.waitsForPlayer
        && !TurnManager.IsSomeoneDoingSomething && !TurnManager.IsSomeoneGroupAttacking
        && HandleScreenOverlays.Instance.OrNone() is { IsEndTurnButtonActive: true };

    static InputAction Command => PlayerBindings.Instance.playerActions.endTurn;

    protected override void OnCreate() => On.TurnStart(_ => (isKeySpent, sinceStart) = (true, 0));

    protected override void OnStep()
    {
        if (Singleton.GetSingletonOfType<HoldInputUI>().OrNone() is not { } bar)
            return;
        if (TurnManager.Instance.waitsForPlayer)
            sinceStart += Time.SeenStep;
        isKeySpent = Command.Held && (isKeySpent || Interface.HasSubmitted
            || Command.Pressed && sinceStart < Interface.Noticing && !PlayerBindings.IsController);
        var isAsked = Command.Held && !isKeySpent && CanEndTurn;
        if (bar.Confirms(this, isAsked, isAsked, "ZORV/ui/ending_turn"))
            EndTurn();
    }

    void EndTurn()
    {
        isKeySpent = true;
        if (Button.Interactable)
            TurnManager.Instance.OnButtonPress();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Singleton.GetSingletonOfType<HoldInputUI>().OrNone()?.Release(this);
    }

    public override void OnPointerDown(Vector2 at)
    {
        if (press == null && Button.Interactable)
            press = Run(DelayedPointerDown());
    }

    IEnumerator DelayedPointerDown()
    {
        yield return Wait.Seconds(delay);
        BeginHold();
    }

    protected override void Release()
    {
        press?.Stop();
        if (press != null)
            EndHold();
        press = null;
    }
}

/// <summary>What the buttons that end the turn share: the hold, and making room for the group attack.</summary>
public abstract class TurnEnder : HudPiece, IHoldListener
{
    public bool IsInGroupAttack { get; private set; }

    protected Button Button => Get<Button>()!;

    /// <param name="status">Orders for a group attack are waiting.</param>
    public void InGroupAttack(bool status)
    {
        IsInGroupAttack = status;
        // The blow that decides the battle ends after its last screen has hidden the button.
        if (status || TurnManager.IsPlayersTurn && !GameStateManager.IsOver)
            Object.SetActive(!status);
    }

    public abstract void OnPointerDown(Vector2 at);
    public void OnPointerUp(Vector2 at) => Release();

    /// <summary>Without a press it does nothing: the end of a hold resets the player's zoom.</summary>
    protected abstract void Release();

    protected override void OnEnable()
    {
        if (IsInGroupAttack)
            Object.SetActive(false);
    }

    protected override void OnDisable() => Release();

    protected static void BeginHold()
    {
        GlobalEventsManager.Instance.onEndTurnButtonPressed.Raise();
        if (ZORV_HORDE.HordeManager.Instance.OrNone()?.PlayerEntity.OrNone() is { } matriarch)
            FocusPointCam.Instance.OrNone()?.SetDefaultFocusPoint(matriarch.Transform);
        TurnManager.Instance.StartTimer();
    }

    protected static void EndHold()
    {
        GlobalEventsManager.Instance.onEndTurnButtonReleased.Raise();
        TurnManager.Instance.OrNone()?.ResetTimer();
    }
}
