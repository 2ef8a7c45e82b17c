/// <summary>
/// Goes off when all its targets are dead, or enough units with a label. Once switched off it never listens again.
/// </summary>
public sealed class KillTrigger : Trigger, IChecked
{
    public enum Mode { SpecificTargets, UnitType }

    /// <summary>Whether it goes by its targets or by its labels.</summary>
    public Mode mode;

    /// <summary>Who must die.</summary>
    public List<Entity> targetEntities = [];

    /// <summary>The dead count when they have one of these.</summary>
    [UnitLabel] public List<string> labels = [];

    /// <summary>How many with a label must die.</summary>
    [GameSave] public int requiredKills = 3;

    /// <summary>Escapes don't lower the number beyond this.</summary>
    public int minimum;

    /// <summary>Each one who escapes is one less to kill.</summary>
    public bool escapeAltersRequirement;

    /// <summary>Whoever leaves play alive makes it look again, and counts as a dead target.</summary>
    public bool exileCountsAsDeath;

    [GameSave] int kills;
    int? startingKills;

    public int RequiredKills
    {
        get => mode == Mode.SpecificTargets ? targetEntities.Count : Limited(requiredKills);
        set => requiredKills = Limited(value);
    }

    /// <summary>A target that was eaten or has fled is gone altogether, and still counts.</summary>
    public int TotalKills => mode == Mode.UnitType ? kills : targetEntities.Count(target => !Stands(target));

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        startingKills = requiredKills;
        if (triggered)
            return;
        Listen(Bus.onEntityDeath, OnDeath);
        if (exileCountsAsDeath)
            Listen(Bus.onEntityExiled, Review);
        Listen(Bus.onEntityEscaped, AlterRequirement);
    }

    protected override void OnDisable() => StopListening();

    /// <summary>Only deaths add to the count: the dead are exiled too, later.</summary>
    public void OnDeath(Entity entity)
    {
        if (!triggered && LabelConditions(entity) && entity.health.data.Value <= 0)
            kills++;
        Review(entity);
    }

    public void AlterRequirement(Entity entity)
    {
        if (!escapeAltersRequirement)
            return;
        if (Concerns(entity))
        {
            RequiredKills--;
            onUpdate.Raise();
        }
        if (TestConditions(entity))
            SetOffBetweenUpdates();
    }

    /// <summary>Goes off whoever still lives.</summary>
    public void PerformTrigger() => SetOffBetweenUpdates();

    public bool TestConditions(Entity entity) => !triggered && (SpecificTargetConditions(entity)
        ? !targetEntities.Exists(Stands)
        : LabelConditions(entity) && kills >= RequiredKills);

    public bool SpecificTargetConditions(Entity entity) =>
        mode == Mode.SpecificTargets && (targetEntities.Count == 0 || !entity.Alive() || targetEntities.Contains(entity));

    public bool LabelConditions(Entity entity) => mode == Mode.UnitType && entity.Alive() && entity.HasAnyLabel(labels);

    public void Check(Mistakes mistakes)
    {
        if (mode == Mode.SpecificTargets && targetEntities.Count == 0)
            mistakes.Add(nameof(targetEntities), "without targets it goes off at the first death of anybody.");
        if (mode == Mode.UnitType && labels.Count == 0)
            mistakes.Add(nameof(labels), "without labels no death counts.");
    }

    void Review(Entity unit)
    {
        if (TestConditions(unit))
            SetOffBetweenUpdates();
        else if (Concerns(unit))
            onUpdate.Raise();
    }

    bool Concerns(Entity unit) => SpecificTargetConditions(unit) || LabelConditions(unit);
    int Limited(int number) => number < minimum ? minimum : Math.Min(number, startingKills ?? requiredKills);
    static bool Stands(Entity target) => target.Alive() && target.IsAlive;
}
