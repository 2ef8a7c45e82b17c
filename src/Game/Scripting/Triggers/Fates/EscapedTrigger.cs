/// <summary>Runs its list when enough units have fled the level, at once and at every later escape again.</summary>
public sealed class EscapedTrigger : Trigger
{
    public enum Mode { SpecificTargets, UnitType }

    /// <summary>Whether it goes by its targets or by its labels.</summary>
    public Mode mode;

    /// <summary>Who must flee.</summary>
    public List<Entity> targetEntities = [];

    /// <summary>How many with a label must flee.</summary>
    public int requiredEscapes = 3;

    /// <summary>Those who flee count when they have one of these.</summary>
    [UnitLabel] public List<string> labels = [];

    [GameSave] int currentEscapes;

    public int CurrentEscapes => currentEscapes;

    public int RequiredEscapes
    {
        get => mode == Mode.UnitType ? requiredEscapes : targetEntities.Count;
        set => requiredEscapes = value;
    }

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (!triggered)
            Listen(Bus.onEntityEscaped, TriggerEscape);
    }

    public void TriggerEscape(Entity entity)
    {
        if (triggered || !IsActiveAndEnabled)
            return;
        if (mode == Mode.UnitType ? entity.HasAnyLabel(labels) : targetEntities.Contains(entity))
        {
            currentEscapes++;
            onUpdate.Raise();
        }
        TriggerCheck();
    }

    public void TriggerCheck()
    {
        if (currentEscapes >= RequiredEscapes)
            onTriggered.Raise();
    }
}
