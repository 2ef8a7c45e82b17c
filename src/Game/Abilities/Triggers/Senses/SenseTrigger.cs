namespace Game.Abilities.Triggers;

/// <summary>Answers what its user sees or hears, and hands that over as the trigger's target.</summary>
public abstract class SenseTrigger : AbilityTrigger
{
    public override TargetType[] ReturnedTargets => [TargetType.User, TargetType.TriggerTarget];

    /// <summary>Actors notice nothing, unless their scene says so.</summary>
    protected static bool AreSensesOff => Cutscene.current.OrNone() is { allowUnitSightHearing: false };

    protected void Fire(SceneObject? noticed) => OnTrigger([new(noticed, TargetType.TriggerTarget)]);
}

/// <summary>Sets off when its user hears a sound, and hands over the tile that it came from.</summary>
public sealed class OnSoundHeardTrigger : SenseTrigger
{
    /// <summary>Only sounds count that are worth looking into.</summary>
    public bool onlyIfInvestigatable;

    public override TargetType[] ReturnedTargets => [TargetType.TriggerTarget];
    public override string PlainEnglish => "This ability will trigger when the user hears a sound.";

    protected override void Init() => Listen(User.events.onSoundHeard, (_, tile, kind) =>
    {
        if (!AreSensesOff && (kind == HearingSystem.SoundType.Investigatable || !onlyIfInvestigatable))
            Fire(tile.OrNone()?.Object);
    });
}

/// <summary>Sets off when its user loses sight of somebody, however that came about.</summary>
public sealed class OnLeaveSightTrigger : SenseTrigger
{
    /// <summary>Who must be lost from sight.</summary>
    public readonly TargetConfig targetTypes = new();

    /// <summary>If any are named, whoever is lost from sight must have one of these labels.</summary>
    [UnitLabel] public List<string> labels = [];

    public override string PlainEnglish => $"This ability will trigger when {targetTypes.Phrase()} leaves their vision.";

    protected override void Init() => Listen(User.events.onExitVision, lost =>
    {
        if (lost.Alive() && (labels.Count == 0 || lost.HasAnyLabel(labels))
            && targetTypes.ValidTargets(User, null, null).Contains(lost.Object))
            Fire(lost.Object);
    });
}
