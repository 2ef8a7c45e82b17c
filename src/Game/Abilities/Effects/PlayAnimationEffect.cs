namespace Game.Abilities.Effects;

/// <summary>Makes a figure take a pose, or leave it.</summary>
public sealed class PlayAnimationEffect : AbilityEffect
{
    /// <summary>Seconds for which a figure may hold up the ability.</summary>
    const float patience = 5;

    public readonly AnimatorAction animatorAction = new();
    public bool waitForAnimationEnd = true;

    public override IEnumerator OnActivate(Target _target)
    {
        if (_target.targetGO.OrNone()?.Get<Entity>().OrNone()?.AniController.OrNone() is not { } figure)
            yield break;
        figure.SetBool(animatorAction.parameterName, animatorAction.boolValue);
        if (waitForAnimationEnd)
            yield return figure.WaitForAniEnd("", patience);
    }
}

/// <summary>What to set in a figure's state machine.</summary>
public sealed class AnimatorAction
{
    public string parameterName = "";
    public bool boolValue;
}
