namespace Game.Abilities.Triggers;

/// <summary>Answers a moment that comes again and again in its user's turns, after a delay and in the right state.</summary>
public abstract class GatedTrigger : AbilityTrigger
{
    /// <summary>Only while its user is in one of these states.</summary>
    public Unit.AlertState fromAlertState = Unit.AlertState.Calm | Unit.AlertState.Suspicious | Unit.AlertState.Alert;

    /// <summary>Only while its user lives.</summary>
    public bool onlyIfAlive;

    /// <param name="delay">Counted down by this. Each class has its own, in the place where saves keep it.</param>
    protected bool PassGate(ref int delay) => (delay == 0 || --delay == 0) && (!onlyIfAlive || User.IsAlive)
        && (User.unit.OrNone() is not { } unit || (fromAlertState & unit.alertState) != 0);

    protected void Fire() => OnTrigger([new(User.Object, TargetType.User)]);

    protected static string Describe(string moment) => $"This ability will trigger when the unit {moment}.";
}

/// <summary>Answers the start or the end of its user's turn.</summary>
public abstract class TurnGatedTrigger : GatedTrigger
{
    public enum TriggerTime { TurnStart, TurnEnd }

    /// <summary>Whether it answers the start of its user's turn, or the end.</summary>
    public TriggerTime triggeredOn;

    public override string PlainEnglish =>
        Describe(triggeredOn == TriggerTime.TurnStart ? "starts their turn" : "ends their turn");

    protected override void Init()
    {
        if (Enum.IsDefined(triggeredOn))
            Listen(triggeredOn == TriggerTime.TurnStart ? User.events.onTurnStart : User.events.onTurnEnd, TurnChanged);
    }

    protected abstract void TurnChanged();
}
