namespace Game.Abilities.Triggers;

/// <summary>Sets off after the transformation that leaves the swarm with enough units of a kind.</summary>
public sealed class OnEntityTransformTrigger : AbilityTrigger, IChecked
{
    /// <summary>It sets off once; without this, never.</summary>
    public bool onlyOnce;

    /// <summary>How many units with the label the swarm must have.</summary>
    public int minimumUnits = 2;

    /// <summary>The label of the units that are counted.</summary>
    [UnitLabel] public string labelToCheck = "";

    bool hasBeenTriggered;

    public void Check(Mistakes mistakes)
    {
        if (!onlyOnce)
            mistakes.Add(nameof(onlyOnce), "it never sets off without onlyOnce");
    }

    protected override void Init() => Listen(Bus.onPostEntityTransformed, EntityTransformed);

    void EntityTransformed(Entity old, Entity heir)
    {
        // A save keeps only what the ability remembers.
        if (!onlyOnce || hasBeenTriggered || ability.hasBeenActivated
            || LifeformManager.Instance.AlienCharacterEntities.Count(alien => alien.HasLabel(labelToCheck)) < minimumUnits)
            return;
        OnTrigger([]);
        hasBeenTriggered = true;
    }
}
