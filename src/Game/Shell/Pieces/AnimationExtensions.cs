public static class AnimationExtensions
{
    /// <summary>Plays a clip by the game's clock and ends at once, or in real time and ends with it: never, for a loop.</summary>
    public static IEnumerator Play(this ClipPlayer animation, string clipName, bool useTimeScale, Action? onComplete)
    {
        if (useTimeScale)
        {
            animation.Play(clipName);
            yield break;
        }
        if (animation.Clips.Find(clip => clip.Name == clipName) is not { } played)
            yield break;
        animation.Stop();
        for (var elapsed = 0f; animation.Alive(); elapsed += Time.RealStep)
        {
            var time = played is { Loop: true, Length: > 0 } ? elapsed % played.Length : MathF.Min(elapsed, played.Length);
            animation.Sample(clipName, time);
            yield return null;
            if (elapsed >= played.Length && !played.Loop)
                break;
        }
        onComplete?.Invoke();
    }
}
