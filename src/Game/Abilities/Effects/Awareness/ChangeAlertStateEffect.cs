namespace Game.Abilities.Effects;

/// <summary>Makes its targets more or less alert, one after the other.</summary>
public sealed class ChangeAlertStateEffect : AbilityEffect
{
    /// <summary>The new state; who becomes alert forgets what it wanted to search.</summary>
    public Unit.AlertState stateToChangeTo;

    /// <summary>It calms nobody.</summary>
    public bool increaseOnly = true;

    public override bool HasManualCameraPan => true;

    public override string PlainEnglish =>
        $"{DefaultDelayText}, the ability will change the alert state  on {AreaText}, to {stateToChangeTo}.";

    public override IEnumerator OnActivate(Target target)
    {
        foreach (var entity in UnitsAround(target))
            if (entity.unit.OrNone() is { } unit && WouldChange(unit))
                yield return WithCamera(DoAlertStateChange(unit));
    }

    bool WouldChange(Unit unit) => stateToChangeTo != 0
        && (IsRenewed(unit) || (increaseOnly ? unit.alertState < stateToChangeTo : unit.alertState != stateToChangeTo));

    /// <summary>Who is still alert, but has had a quiet turn, is alarmed like the first time: he calls the others again.</summary>
    bool IsRenewed(Unit unit) =>
        (stateToChangeTo, unit.alertState) == (Unit.AlertState.Alert, Unit.AlertState.Alert) && unit.quietTurns > 0;

    IEnumerator DoAlertStateChange(Unit unit)
    {
        // More may have happened to it while the camera came.
        if (!unit.Alive() || !WouldChange(unit))
            yield break;
        if (IsRenewed(unit))
            unit.alertState = Unit.AlertState.Suspicious;
        unit.SetAlertState(stateToChangeTo, allowInterrupt: true);
        if (stateToChangeTo == Unit.AlertState.Alert)
            unit.ClearAllInvestigations(goCalm: false);
    }
}
