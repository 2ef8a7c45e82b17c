/*
 * Turns a unit's events into quotes shown through its `uiInfo`. The first camera pan to the unit
 * tries the spawn quote and hooks up the other events, so a unit the camera hasn't panned to stays
 * quiet. Each handler picks a `SpeechConfig` and passes it to `TrySay`, which asks `AllowSpeech`
 * and then starts `SayCo` to show the quote.
 */
using Game;
using Game.Actions;

/// <summary>What a unit calls out: when it appears, walks, is alarmed, attacks, is hit, dodges and dies.</summary>
public sealed class EntitySpeech : Component
{
    public readonly SpeechConfig spawn = new("SpawnQuote", 100);
    public readonly SpeechConfig calmMovement = new("CalmMovementQuote", 40);
    public readonly SpeechConfig alertMovement = new("AlertMovementQuote", 40);
    public readonly SpeechConfig cautiousStateTrigger = new("CautiousStateTriggerQuote", 100);
    public readonly SpeechConfig alertedStateTrigger = new("AlertedStateTriggerQuote", 100);
    public readonly SpeechConfig weaponAttack = new("WeaponAttackQuote", 40);
    public readonly SpeechConfig damaged = new("DamagedQuote", 40);
    public readonly SpeechConfig dodge = new("DodgeQuote", 40);
    public readonly SpeechConfig dying = new("DyingQuote", 100);

    Entity? user;
    bool isListening;
    bool hasMoveDialoguePlayedThisTurn;

    protected override void OnCreate() => user = Get<Entity>();

    protected override void OnFirstStep()
    {
        if (!user.Alive())
            return;
        user.events.onCameraPan.Add(() => TrySay(spawn));
        user.events.onCameraPan.Add(RegisterSpeechEvents);
    }

    /// <summary>Nobody speaks whom the player hasn't met.</summary>
    public void RegisterSpeechEvents()
    {
        if (isListening || !user.Alive())
            return;
        // Later pans stop at this flag; without it each would add the handlers again, and one
        // event would roll for its quote several times.
        isListening = true;
        var events = user.events;
        events.onTurnStart.Add(() => hasMoveDialoguePlayedThisTurn = false);
        events.onActionBegin.Add((_, action) => OnAction(action));
        events.onAlertStateChange.Add((_, state) => OnAlertState(state));
        events.onBeenHit.Add(() =>
        {
            // `AllowSpeech` doesn't ask whether the unit lives, so a killing hit is sorted out
            // here and left to the dying quote.
            if (user.IsAlive)
                TrySay(damaged);
        });
        events.onUnitDodge.Add(() => TrySay(dodge));
        events.onDeath.Add(() => TrySay(dying));
    }

    void OnAction(BasicAction action)
    {
        if (action is Attack)
            TrySay(weaponAttack);
        if (action is not MoveAction || hasMoveDialoguePlayedThisTurn)
            return;
        // Set before the roll, so a failed roll also uses up the turn: three moves in one turn
        // give one 40 percent try.
        hasMoveDialoguePlayedThisTurn = true;
        // An entity without a `unit` counts as calm.
        TrySay(user!.unit.OrNone() is { alertState: not Unit.AlertState.Calm } ? alertMovement : calmMovement);
    }

    void OnAlertState(Unit.AlertState state)
    {
        if (state == Unit.AlertState.Alert)
            TrySay(alertedStateTrigger);
        else if (state == Unit.AlertState.Suspicious)
            TrySay(cautiousStateTrigger);
    }

    /// <summary>
    /// The conditions and the roll are settled at the call, before `_delay` runs.
    /// </summary>
    public void TrySay(SpeechConfig speechConfig, string _restrictTags = "", float _delay = 0)
    {
        if (AllowSpeech(speechConfig.quoteAlias, speechConfig.chance))
            Run(SayCo(speechConfig.quoteAlias, _restrictTags, _delay));
    }

    /// <param name="_chanceToTrigger">In percent.</param>
    public bool AllowSpeech(string _dialogueName, int _chanceToTrigger) =>
        _dialogueName != "" && IsActiveAndEnabled && !InitialisationManager.initialising
        && user.Alive() && !user.isExiled && user.IsRendererVisible && _chanceToTrigger >= Whim.Below(101);

    public IEnumerator SayCo(string _dialogue, string _restrictTags, float _delay)
    {
        yield return Wait.Seconds(_delay);
        yield return null;
        // The unit may be gone after the wait, so it is looked up anew.
        user.OrNone()?.uiInfo.OrNone()?.SayMessage(_dialogue, _restrictTags, 100, false);
    }

    /// <summary>The name of what is said, and how likely it is.</summary>
    public sealed class SpeechConfig
    {
        public string quoteAlias = "";

        /// <summary>In percent.</summary>
        public int chance;

        public SpeechConfig() { }
        /// <summary>
        /// A chance of 40 passes on draws from 0 to 40; 100 passes on any draw below 101.
        /// </summary>
        public SpeechConfig(string quoteAlias, int chance) => (this.quoteAlias, this.chance) = (quoteAlias, chance);
    }
}
