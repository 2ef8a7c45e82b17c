namespace Game.Abilities.Effects;

/// <summary>Plays a clip at each target, for the player's ears only.</summary>
public sealed class AudioEffect : AbilityEffect
{
    /// <summary>Seconds for which a sound that never ends is waited for.</summary>
    const float loopPatience = 10;

    /// <summary>The sounds, of which each target gets the next.</summary>
    public AudioLibrary? library;

    /// <summary>The template of the source that plays it; without one, a plain source.</summary>
    public AudioSource? premadeAudioSource;

    /// <summary>The unit itself calls, as high as it speaks.</summary>
    public bool isVoice;

    public override string PlainEnglish => !library.Alive()
        ? "<warning>Warning: No library selected. No audio will play!</warning>"
        : $"{DefaultDelayText}, the ability will play a clip from {library.name} "
            + (premadeAudioSource.Alive()
                ? $" through a generated {premadeAudioSource.Name} "
                : $"through a newly generated {nameof(AudioSource)}")
            + $" at {AreaText}.";

    public override IEnumerator OnActivate(Target target)
    {
        if (!library.Alive())
            yield break;
        if (isVoice && User.OrNone()?.entAudio.OrNone() is { } speaker)
            library.pitch = speaker.OwnPitch;
        var sources = TargetsAround(target).ConvertAll(place => library.PlayClip(place.Transform.Position, premadeAudioSource));
        if (!waitForFinish)
            yield break;
        if (IsPlaying(loop: true))
            yield return Wait.Until(() => !IsPlaying(loop: true), loopPatience, $"the looping sound of {Name}");
        while (IsPlaying(loop: false))
            yield return null;
        yield return null;

        bool IsPlaying(bool loop) => sources.Exists(source => source.Alive() && source.Playing && source.Loop == loop);
    }
}
