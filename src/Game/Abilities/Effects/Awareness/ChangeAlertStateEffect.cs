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

    bool WouldChange(Unit unit) => stateToChangeTo == Unit.AlertState.Alert ? !unit.IsFreshlyAlarmed
        : stateToChangeTo != 0 && (increaseOnly ? unit.alertState < stateToChangeTo : unit.alertState != stateToChangeTo);

    IEnumerator DoAlertStateChange(Unit unit)
    {
        // More may have happened to it while the camera came.
        if (!unit.Alive() || !WouldChange(unit))
            yield break;
        if (stateToChangeTo == Unit.AlertState.Alert)
        {
            unit.Alarm();
            unit.ClearAllInvestigations(goCalm: false);
        }
        else
        {
            unit.SetAlertState(stateToChangeTo, allowInterrupt: true);
        }
    }
}
