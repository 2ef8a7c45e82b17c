/// <summary>Something to work at: a desk, a machine, a cooler.</summary>
[GameSave]
public sealed class InterestPoint : RoomObject
{
    /// <summary>What a unit faces while it works.</summary>
    public SceneObject? focusPoint;

    /// <summary>
    /// The value of the unit's parameter "InteractVariation" here: it varies the same work from place to place.
    /// </summary>
    public float animationVariation;

    /// <summary>What units do here, at least one; the first is for everybody.</summary>
    public List<InterestAniConfig> interestPointAnimations = [];

    /// <summary>Heard when a unit's clip says that it uses this.</summary>
    public AudioLibrary? onUseSound;

    public List<InteractionPoint> interactPoints { get; } = [];

    InterestAniConfig.InterestAniTypeEnum interactAnimation =>
        interestPointAnimations.FirstOrDefault()?.interestAniType ?? default;

    public List<InteractionPoint> AvailableInteractPoints =>
        interactPoints.FindAll(place => place.Alive() && place.IsActiveAndEnabled && !place.isOccupied && !place.isTarget);
    public bool HasAvailableInteracts => AvailableInteractPoints.Count > 0;

    /// <summary>Any free place; none when all are taken.</summary>
    public InteractionPoint? AssignInteractionPoint() => AvailableInteractPoints.Rand();

    /// <summary>
    /// The value of the unit's parameter "InteractAnimation" here: it depends on what the unit wears.
    /// </summary>
    public float InteractAnimation(Entity entity)
    {
        var worn = entity.animationConfig.OrNone()?.ActiveAccessories.ConvertAll(accessory => accessory.Hash) ?? [];
        var fitting = interestPointAnimations.FindAll(animation => worn.Contains(animation.modelOptionHash));
        var hasChoice = fitting.Count > 0 && interestPointAnimations.Count > 1;
        return (float)(hasChoice ? fitting[Whim.Below(fitting.Count)].interestAniType : interactAnimation);
    }

    public void PlayInterestPointAudio() => onUseSound.OrNone()?.PlayWithEffects(Transform.Position);

    protected override void OnCreate()
    {
        base.OnCreate();
        // Its own place counts twice, so that it is taken more often.
        interactPoints.AddRange(GetAll<InteractionPoint>());
        interactPoints.AddRange(AllBelow<InteractionPoint>());
        if (interactPoints.Count == 0)
            interactPoints.Add(Object.Add<InteractionPoint>());
    }
}

/// <summary>One way to use an interest point.</summary>
public sealed class InterestAniConfig
{
    public enum InterestAniTypeEnum
    {
        Typing, WaterCooler_GetWater, UseMicroWave, Welding, Binoculars, DataScan, Scoop,
    }

    /// <summary>What the unit is seen to do.</summary>
    public InterestAniTypeEnum interestAniType;

    /// <summary>The id of the accessory that a unit must wear to use the point this way.</summary>
    public string modelOptionHash = "";
}
