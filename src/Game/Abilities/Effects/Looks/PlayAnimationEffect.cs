namespace Game.Abilities.Effects;

/// <summary>Makes the figures in its area move, one after the other.</summary>
public sealed class PlayAnimationEffect : AbilityEffect
{
    /// <summary>Seconds for which a figure may hold up the ability.</summary>
    const float patience = 5;

    /// <summary>What to set in each figure's state machine.</summary>
    public readonly AnimatorAction animatorAction = new();

    /// <summary>The next figure waits for this one's clip; where no clip ends, that costs five seconds.</summary>
    public bool waitForAnimationEnd = true;

    public override bool HasManualCameraPan => true;

    public override string PlainEnglish => $"{DefaultDelayText}, the ability sets the \"{animatorAction.Name}\" "
        + $"{animatorAction.parameterType.ToString().ToLowerInvariant()} in the animator for {AreaText}"
        + WarnIf(SelectsNothing,
            "You have not selected any target types to play animations for.  It won't play animations for anything!");

    public override IEnumerator OnActivate(Target target)
    {
        // In a hiding spot nobody sees the figure, and only one that lies hidden can come out again.
        foreach (var unit in UnitsAround(target))
            if (!unit.hidingSpot.Alive() && unit.AniController.OrNone() is { } figure)
                yield return WithCamera(Play(figure));
    }

    IEnumerator Play(AnimatorController figure)
    {
        animatorAction.ApplyTo(figure);
        if (waitForAnimationEnd)
            yield return figure.WaitForAniEnd("", patience);
    }
}
