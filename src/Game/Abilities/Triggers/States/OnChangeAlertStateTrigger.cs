namespace Game.Abilities.Triggers;

/// <summary>Sets off when its user becomes more or less alert, and at the start when its state is among both lists.</summary>
public sealed class OnChangeAlertStateTrigger : AbilityTrigger, IChecked
{
    /// <summary>The state that the user leaves: any of these.</summary>
    public Unit.AlertState fromAlertState;

    /// <summary>The state that the user comes to: any of these.</summary>
    public Unit.AlertState toAlertState;

    public override TargetType[] ReturnedTargets => [];

    public override string PlainEnglish =>
        $"This ability will trigger when the user goes from {fromAlertState.Format("or")} to {toAlertState.Format("or")}.";

    public void Check(Mistakes mistakes)
    {
        if (fromAlertState == 0 || toAlertState == 0)
            mistakes.Add("it needs states both to come from and to go to");
    }

    protected override void Init()
    {
        Listen(User.events.onAlertStateChange, (old, now) =>
        {
            if (old != now)
                OnAlertStateChange(old, now);
        });
        if (User.unit.OrNone() is { alertState: var state })
            OnAlertStateChange(state, state);
    }

    void OnAlertStateChange(Unit.AlertState old, Unit.AlertState now)
    {
        if ((fromAlertState & old) != 0 && (toAlertState & now) != 0)
            OnTrigger([]);
    }
}
