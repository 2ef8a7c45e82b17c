using Game.Mutagen;

/// <summary>Goes off at the start when the mutagen that the player has spent passes a comparison.</summary>
public sealed class MutagenSpentTrigger : Trigger
{
    /// <summary>The number with which the spent mutagen is compared.</summary>
    public int spentValue;

    /// <summary>How the spent mutagen is compared.</summary>
    public HealthValueTrigger.Operator operation;

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        TriggerCheck();
    }

    public void TriggerCheck()
    {
        if (Singleton.GetSingletonOfType<MutagenManager>().OrNone() is { } manager
            && operation.Holds(manager.TotalMutagen - manager.AvailableMutagen, spentValue))
            SetOffTrigger();
    }
}
