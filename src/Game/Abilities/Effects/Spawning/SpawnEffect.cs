namespace Game.Abilities.Effects;

// Saves keep these numbers.
public enum RotationMode { Identity = 0, Unmodified = 4, MatchUser = 1, MatchEffectTarget = 2, RandomY = 3 }

/// <summary>Puts a unit, a thing or a missile at each target of its area, and takes it away when its turns are over.</summary>
public sealed class SpawnEffect : AbilityEffect, IChecked
{
    readonly Listening listening = new();

    /// <summary>What is copied; a tracer goes from the user to the target.</summary>
    public SceneObject? spawnTemplate;

    /// <summary>A unit gets the user's boosters, for the turns that they have left.</summary>
    public bool transferBoosters;

    /// <summary>Which way the copy faces.</summary>
    public RotationMode rotationMode;

    /// <summary>Whoever is revived or transformed anywhere in the battle counts as one of its copies.</summary>
    public bool isEntityParent;

    /// <summary>How many copies there may be at once, unless the user has a limit of its own.</summary>
    public int spawnLimit;

    /// <summary>How many targets get a copy in one use.</summary>
    public int effectTargetsLimit;

    /// <summary>At the limit the oldest copy makes room; otherwise the ability can't be used then.</summary>
    public bool replaceOldSpawns = true;

    /// <summary>The copies also go when the ability is cancelled or lost.</summary>
    public bool clearInstancesOnCancel;

    /// <summary>Where on the user's figure a tracer starts.</summary>
    public AttachPointPosition userAttach;

    /// <summary>Where on the target's figure the copy appears, or a tracer ends.</summary>
    public AttachPointPosition targetAttach;

    /// <summary>The copy hangs where it appeared, and goes along.</summary>
    public bool parentToOrigin;

    public override string PlainEnglish
    {
        get
        {
            var name = spawnTemplate.OrNone()?.Name ?? "MISSING TEMPLATE";
            var what = spawnTemplate.OrNone()?.Get<ITracerEffect>() is { } tracer
                ? " " + tracer.PlainEnglish(spawnTemplate, AreaText)
                : $"{DefaultDelayText}, the ability spawns a {name} at {AreaText}.";
            return $"{what} The {name} will spawn {FacingText}."
                + WarnIf(!spawnTemplate.Alive(), "The slot for the template is blank. Nothing will spawn!")
                + WarnIf(SelectsNothing, "You have not selected any target types. Nothing can spawn!");
        }
    }

    string FacingText => rotationMode switch
    {
        RotationMode.MatchUser => "matching the user's rotation",
        RotationMode.MatchEffectTarget => "matching the target's rotation",
        RotationMode.RandomY => "with a random rotation",
        RotationMode.Unmodified => "with its default rotation",
        _ => "with rotation (0, 0, 0)",
    };

    public void Check(Mistakes mistakes)
    {
        if (effectTargetsLimit < 1 && !isEntityParent)
            mistakes.Add(nameof(effectTargetsLimit), "it spawns nothing while effectTargetsLimit is 0");
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        listening.Add(GlobalEventsManager.Instance.onEntityRevived, Adopt);
        listening.Add(GlobalEventsManager.Instance.onEntityTransformed, (_, heir) => Adopt(heir));
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        listening.End();
    }

    void Adopt(Entity unit)
    {
        if (isEntityParent)
            NewInstance(unit.Object).objectsSpawned.Add(unit.Object);
    }

    SpawnEffectInstance NewInstance(SceneObject target)
    {
        var instance = new SpawnEffectInstance();
        AddEffectInstance(instance, new Target(target, TargetType.Defender));
        return instance;
    }

    bool IsAtLimit()
    {
        spawnLimit = User!.spawnConfig.OrNone()?.SpawnLimit ?? spawnLimit;
        return effectInstances.Count >= spawnLimit;
    }

    public override bool IsUsableWithTargets(List<Target>? targets)
    {
        foreach (var spent in effectInstances.FindAll(static instance => ((SpawnEffectInstance)instance).SpawnsExpired))
            spent.Cancel();
        return !IsAtLimit() || replaceOldSpawns;
    }

    public override IEnumerator OnActivate(Target target)
    {
        if (IsAtLimit() && replaceOldSpawns && effectInstances is [.., SpawnEffectInstance oldest])
            oldest.Remove();
        foreach (var place in TargetsAround(target).Take(effectTargetsLimit))
            NewInstance(place).ApplyEffect(place);
        yield break;
    }
}
