namespace Game.Abilities.Effects;

/// <summary>
/// Its user looks around, seeing what its head turns to, and only then is done with the tile that it stands on.
/// </summary>
public sealed class LookAroundEffect : AbilityEffect
{
    public enum VisionMode { Instant, Postponed }

    const string look = "LookAround";

    // In seconds: for the look to begin, for all of it, and until it is no longer asked for.
    const float startPatience = 5, longestLook = 8, askedFor = 0.5f;

    /// <summary>
    /// When it looks where, in seconds and degrees: as the clip turns its head, and so near to each other that it misses nothing. What
    /// it sees must not be up to how many frames the clip has.
    /// </summary>
    static readonly (float At, float Heading)[] glances = [(0.4f, -40), (0.9f, -75), (1.45f, 0), (1.7f, 40), (2.1f, 75), (2.6f, 20)];

    /// <summary>Whether it reacts to what it sees during the look, or afterwards.</summary>
    public VisionMode mode;

    public override bool HasManualCameraPan => true;
    public override string PlainEnglish => $"{DefaultDelayText} the user will look around.";

    public override IEnumerator OnActivate(Target target)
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

    /// <summary>Between two glances only the cone turns with the head, for the player.</summary>
    IEnumerator FollowHead(Entity user, EntityAnimationConfig figure, Transform pivot)
    {
        var (clip, start, ahead) = (figure.currentAnimation, Time.Now, pivot.LocalRotation);
        var head = user.Object.GetComponentInChildrenWithTag<Transform>("Head").OrNone() ?? user.Transform;
        foreach (var (at, heading) in glances)
        {
            yield return Turn(until: at);
            pivot.LocalRotation = ahead * Maths.Yaw(heading);
            user.vision!.ForceUpdateVision();
            if (mode == VisionMode.Instant)
                yield return Reactions.Instance.HandleReactions();
        }
        yield return Turn(until: longestLook);

        IEnumerator Turn(float until)
        {
            while (figure.currentAnimation == clip && Passed() < until)
            {
                pivot.LookAlong(head.Forward with { Y = 0 });
                if (Passed() > askedFor)
                    Ask(user, false);
                yield return null;
            }
        }

        float Passed() => (float)(Time.Now - start);
    }
}
