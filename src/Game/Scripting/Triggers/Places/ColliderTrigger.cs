/// <summary>Goes off when a unit enters a collider on or below it. Unless it repeats, it then switches its object off.</summary>
public sealed class ColliderTrigger : Trigger, IChecked
{
    /// <summary>What the unit must be; anything, when left empty.</summary>
    [UnitLabel] public string label = "";

    /// <summary>Units with one of these never count.</summary>
    [UnitLabel] public List<string> ignoreLabels = [];

    /// <summary>The unit stops on its next tile.</summary>
    public bool stopMovementOnSetOff = true;

    /// <summary>The layers whose colliders count; all, with none listed.</summary>
    public int mask;

    /// <summary>These are put where the unit came in.</summary>
    public List<Transform> teleportToCollision = [];

    protected override void OnFirstStep()
    {
        base.OnFirstStep();
        foreach (var volume in AllBelow<Collider>())
        {
            if (!volume.Get<TriggerEventChild>().Alive())
                volume.Object.Add<TriggerEventChild>();
            volume.IsTrigger = true;
        }
    }

    public void OnVolumeEntered(Collider other)
    {
        if (!CanTrigger || mask != 0 && !Layers.Holds(mask, other.Object.Layer)
            || other.Above<Entity>().OrNone() is not { } unit || unit.HasAnyLabel(ignoreLabels)
            || !string.IsNullOrWhiteSpace(label) && !unit.HasLabel(label))
            return;
        if (stopMovementOnSetOff)
            unit.movement.CancelMovement();
        SetOffBetweenUpdates();
        foreach (var follower in teleportToCollision.Living())
            follower.Position = other.Transform.Position;
        if (!repeatingTrigger)
            Object.SetActive(false);
    }

    public void Check(Mistakes mistakes)
    {
        if (!repeatingTrigger && triggerDelay > 0)
            mistakes.Add(nameof(triggerDelay), "it switches its object off, which ends the delay: put that on another object.");
    }
}

/// <summary>Tells the <see cref="ColliderTrigger"/> above it who enters this object's volume.</summary>
public sealed class TriggerEventChild : Component
{
    protected override void OnTriggerEnter(Collider other) => Above<ColliderTrigger>().OrNone()?.OnVolumeEntered(other);
}
