/// <summary>Goes off when the units that it waits for have been made. A load starts its count anew.</summary>
public sealed class EntitySpawnedTrigger : Trigger
{
    public enum Mode { Specific, Any }

    /// <summary>Specific waits for every entry of the labels; Any for a number of units with one of them.</summary>
    public Mode mode;

    /// <summary>What the new units must be.</summary>
    [UnitLabel] public List<string> labels = [];

    /// <summary>How many units must have been made, in the mode Any.</summary>
    public int requiredNumber;

    readonly List<string> labelsSpawned = [];

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        Listen(Bus.onEntitySpawned, EntitySpawnCheck);
    }

    protected override void OnDisable() => StopListening();

    public void EntitySpawnCheck(Entity entity)
    {
        if (IsSpent || !Object.Active)
            return;
        var carried = labels.FindAll(entity.HasLabel);
        if (mode == Mode.Any)
            labelsSpawned.AddRange(carried.Take(1));
        else
            foreach (var label in carried)
                if (labelsSpawned.Total(label) < labels.Total(label))
                    labelsSpawned.Add(label);
        if (labelsSpawned.Count >= (mode == Mode.Any ? requiredNumber : labels.Count))
            SetOffTrigger();
    }
}
