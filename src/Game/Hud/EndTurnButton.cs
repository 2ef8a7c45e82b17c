/// <summary>Ends the player's turn when it is held; a key does it at once.</summary>
public sealed class EndTurnButton : Component, IPressListener
{
    // A touch in passing asks for nothing.
    const float delay = 0.15f;

    Button endButton = null!;
    /// <summary>
    /// Stays set after Hold has run out, until LetGo clears it: not null means that a press is
    /// still to be undone.
    /// </summary>
    Routine? press;
    bool isInGroupAttack;

    /// <summary>Orders for a group attack are waiting: it makes room for the button that carries them out.</summary>
    public bool InGroupAttack
    {
        get => isInGroupAttack;
        set
        {
            isInGroupAttack = value;
            if (value)
                Object.SetActive(false);
            else if (TurnManager.IsPlayersTurn)
                Object.SetActive(true);
        }
    }

    static bool CanEndTurn => TurnManager.Instance.waitsForPlayer
        && !TurnManager.IsSomeoneDoingSomething && !TurnManager.IsSomeoneGroupAttacking
        && !TimeManager.Instance.paused && !CutsceneManager.IsCutsceneActive;

    protected override void OnCreate() => endButton = Get<Button>()!;

    protected override void OnStep()
    {
        endButton.Interactable = CanEndTurn;
        var command = PlayerBindings.Instance.playerActions["End Turn"];
        // Losing the right to end the turn in mid-hold counts as letting go. A press from any
        // device but the keyboard takes the pointer's path.
        if (!endButton.Interactable || command.Released)
            LetGo();
        else if (command.Pressed && Input.LastDevice == Device.Keyboard)
            TurnManager.Instance.OnButtonPress();
        else if (command.Pressed)
            OnPointerDown(default);
    }

    /// <summary>
    /// Once disabled it has no steps in which to notice the release.
    /// </summary>
    protected override void OnDisable() => LetGo();

    public void OnPointerDown(Vector2 at)
    {
        if (press == null && endButton.IsUsable)
            press = Run(Hold());
    }

    public void OnPointerUp(Vector2 at) => LetGo();

    static IEnumerator Hold()
    {
        yield return Wait.Seconds(delay);
        GlobalEventsManager.Instance.onEndTurnButtonPressed.Raise();
        TurnManager.Instance.StartTimer();
    }

    void LetGo()
    {
        // OnStep comes here every frame while the button is locked: without this check each one
        // would raise the release and reset the timer.
        if (press == null)
            return;
        // Let go after 0.1 s, Hold stops before its 0.15 s are up: the timer isn't started, but
        // the release is still raised.
        press.Stop();
        press = null;
        GlobalEventsManager.Instance.onEndTurnButtonReleased.Raise();
        TurnManager.Instance.ResetTimer();
    }
}
