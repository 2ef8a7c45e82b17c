namespace Game.Abilities.Effects;

/// <summary>Holds up the effects after it for a while.</summary>
public sealed class WaitForTimeEffect : AbilityEffect
{
    /// <summary>How long, in the battle's time.</summary>
    public float seconds;

    public override string PlainEnglish => $"This ability will wait for {seconds} seconds before moving on to the next effect.";

    protected override void OnCreate()
    {
        base.OnCreate();
        // Already now: a passive runs before its after-load pass.
        waitForFinish = true;
    }

    public override IEnumerator OnActivate(Target target)
    {
        if (seconds > 0)
            yield return Wait.Seconds(seconds);
    }
}

/// <summary>Waits for something that might never come.</summary>
public abstract class WaitForEventEffect : AbilityEffect, IChecked
{
    /// <summary>Seconds after which it gives up.</summary>
    public float timeOut = 5;

    public void Check(Mistakes mistakes)
    {
        if (!waitForFinish)
            mistakes.Add(nameof(waitForFinish), "without waitForFinish the effects after it don't wait");
    }

    protected string WaitText(string kind, string name) => $"{DefaultDelayText}, the ability  will wait for the {kind} event "
        + $"{name} has been triggered or the timeout of {timeOut} seconds has passed before moving on to the next effect"
        + DefaultDurationText;
}

/// <summary>Waits for a moment in its user's clip, such as that of the blow.</summary>
public sealed class WaitForAnimationEventEffect : WaitForEventEffect
{
    /// <summary>The text of the clip's event.</summary>
    public string animationEvent = "";

    public override string PlainEnglish => WaitText("animation", animationEvent);

    public override IEnumerator OnActivate(Target target)
    {
        if (target.targetGO.Alive() && !User!.hidingSpot.Alive() && User.AniController.OrNone() is { } figure)
            yield return figure.WaitForAniEvent(animationEvent, timeOut);
    }
}

/// <summary>Waits until a visual gives a signal, such as a dart that arrives; whose it is doesn't matter.</summary>
public sealed class WaitForAbilityTriggerEffect : WaitForEventEffect
{
    /// <summary>The signal's name, letter for letter.</summary>
    public string abilityTrigger = "";

    public override string PlainEnglish => WaitText("ability", abilityTrigger);

    public override IEnumerator OnActivate(Target target)
    {
        if (!target.targetGO.Alive())
            yield break;
        var signals = GlobalEventsManager.Instance.onAbilityEffect;
        var triggered = false;
        signals.Add(SetOffTrigger);
        try
        {
            for (var waited = 0f; !triggered && waited < timeOut; waited += Time.Step)
                yield return null;
        }
        finally
        {
            signals.Remove(SetOffTrigger);
        }

        void SetOffTrigger(string signal) => triggered |= signal == abilityTrigger;
    }
}
