namespace Game.Abilities.Effects;

/// <summary>
/// Its user looks around, seeing what its head turns to, and only then is done with the tile that it stands on.
/// </summary>
public sealed class LookAroundEffect : AbilityEffect
{
    public enum VisionMode { Instant, Postponed }

    const string look = "LookAround";

    // In seconds: for the look to begin, for all of it, for its clip to call out the end, and until it is no longer asked for.
    const float startPatience = 5, longestLook = 8, eventPatience = 6, askedFor = 0.5f;

    /// <summary>Whether it reacts to what it sees during the look, or afterwards.</summary>
    public VisionMode mode;

    public override bool HasManualCameraPan => true;
    public override string PlainEnglish => $"{DefaultDelayText} the user will look around.";

    public override IEnumerator OnActivate(Target _target)
    {
        if (User.OrNone() is not { } user)
            yield break;
        var tile = user.CurrentTile;
        // Who is switched off in the middle of it must not come back to look around for ever.
        try
        {
            if (user.vision.OrNone() is { EnemiesInVision.Count: 0 } eyes)
                yield return WithCamera(Look(user, eyes));
        }
        finally
        {
            Ask(user, false);
        }
        if (user.unit.OrNone()?.LastAlienTile.OrNone() is { } last)
            yield return user.rotation.RotateToFace(EntityRotation.RotationMethod.Smart, last.Object);
        yield return Reactions.Instance.HandleReactions();
        if (tile.Alive())
            user.unit.OrNone()?.ClearTile(tile);
    }

    static void Ask(Entity user, bool toLook) => user.AniController.OrNone()?.SetBool(look, toLook);

    IEnumerator Look(Entity user, EntityVision eyes)
    {
        Ask(user, true);
        if (eyes.visionCones.FirstOrDefault().OrNone()?.Parent.OrNone()?.Transform.OrNone() is { } pivot
            && user.animationConfig.OrNone() is { } figure)
        {
            var ahead = pivot.LocalRotation;
            // Who is stopped in the middle of it must not keep a crooked cone.
            try
            {
                for (var waited = 0f; waited < startPatience && !IsLooking(figure); waited += Time.Step)
                    yield return null;
                if (IsLooking(figure))
                    yield return FollowHead(user, figure, pivot);
            }
            finally
            {
                pivot.LocalRotation = ahead;
            }
        }
        eyes.ForceUpdateVision();
    }

    static bool IsLooking(EntityAnimationConfig figure) => figure.currentAnimation.Contains(look, StringComparison.Ordinal);

    IEnumerator FollowHead(Entity user, EntityAnimationConfig figure, Transform pivot)
    {
        var (clip, start) = (figure.currentAnimation, Time.Now);
        var head = user.Object.GetComponentInChildrenWithTag<Transform>("Head").OrNone() ?? user.Transform;
        while (figure.currentAnimation == clip && Passed() < longestLook)
        {
            pivot.LookAlong(head.Forward with { Y = 0 });
            user.vision!.ForceUpdateVision();
            if (mode == VisionMode.Instant)
            {
                yield return Reactions.Instance.HandleReactions();
                if (user.AniController.OrNone() is { } animator)
                    yield return animator.WaitForAniEvent("LookComplete", MathF.Min(eventPatience, longestLook - Passed()));
            }
            if (mode == VisionMode.Instant || Passed() > askedFor)
                Ask(user, false);
            yield return null;
        }

        float Passed() => (float)(Time.Now - start);
    }
}
