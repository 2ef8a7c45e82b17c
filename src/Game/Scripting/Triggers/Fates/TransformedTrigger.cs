/// <summary>Runs its list, at once and every time, when one kind of unit turns into another.</summary>
public sealed class TransformedTrigger : Trigger
{
    /// <summary>What the old unit must be; anything, with none listed.</summary>
    [UnitLabel] public List<string> previousEntityLabels = [];

    /// <summary>It needs all of them, not just one.</summary>
    public bool requiresAllPreviousLabels = true;

    /// <summary>What the new unit must be; anything, with none listed.</summary>
    [UnitLabel] public List<string> newEntityLabels = [];

    /// <summary>It needs all of them, not just one.</summary>
    public bool requiresAllNewLabels = true;

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (!triggered)
            Listen(Bus.onEntityTransformed, CheckTransformation);
    }

    public void CheckTransformation(Entity old, Entity heir)
    {
        if (CheckLabels(old, previousEntityLabels, requiresAllPreviousLabels)
            && CheckLabels(heir, newEntityLabels, requiresAllNewLabels))
            onTriggered.Raise();
    }

    static bool CheckLabels(Entity unit, List<string> labels, bool requiresAll) =>
        unit.Alive() && (requiresAll ? unit.HasAllLabel(labels) : unit.PassesLabels(labels));
}
