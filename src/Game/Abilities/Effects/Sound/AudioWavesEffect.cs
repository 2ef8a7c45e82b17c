namespace Game.Abilities.Effects;

/// <summary>Makes a noise that humans hear at each target, and shows its reach while the player aims.</summary>
public sealed class AudioWavesEffect : AbilityEffect
{
    /// <summary>The radius that its description names.</summary>
    public float soundPreviewRadius = 3;

    /// <summary>The player sees the reach beforehand.</summary>
    public bool showPreview = true;

    /// <summary>Whether the noise is worth looking into.</summary>
    public HearingSystem.SoundType soundType;

    /// <summary>How far the noise is heard, as one of the level's ranges.</summary>
    public HearingSystem.SoundRangeEnum soundRangeEnum = HearingSystem.SoundRangeEnum.Range2;

    /// <summary>The ability is of no use where no human hears the noise: the player is told so beforehand.</summary>
    public bool isForHumans;

    readonly List<SceneObject?> lastPreviews = [];

    public override string PlainEnglish =>
        $"{DefaultDelayText}, the ability will generate sound waves of radius {soundPreviewRadius} at {AreaText}.";

    public override IEnumerator OnActivate(Target target)
    {
        if (HearingSystem.Instance.OrNone() is not { } hearing)
            yield break;
        foreach (var place in TargetsAround(target))
            hearing.MakeSound(User!.Object, place.Transform.Position, User, soundType, soundRangeEnum);
    }

    public override void OnChangePickTarget(SceneObject? target)
    {
        ClearSoundPreviews();
        if (!showPreview || !target.Alive() || HearingSystem.Instance.OrNone() is not { } hearing)
            return;
        foreach (var place in AoE.Targets(User!, AoE.origin == TargetType.User ? User!.Transform : target.Transform))
        {
            var preview = hearing.GenerateSoundPreview(User!.Object, place.Transform.Position, soundType, soundRangeEnum);
            preview.OrNone()?.Get<HighlightUnitsPreview>()!.isForHumans = isForHumans;
            lastPreviews.Add(preview);
        }
    }

    public override void OnEndPickTargets() => ClearSoundPreviews();

    void ClearSoundPreviews()
    {
        foreach (var preview in lastPreviews.Living())
            preview.Destroy();
        lastPreviews.Clear();
    }
}
