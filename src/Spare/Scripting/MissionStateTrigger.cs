/// <summary>Goes off at a fresh start when a mission is completed, or when it isn't.</summary>
public sealed class MissionStateTrigger : Trigger
{
    /// <summary>The mission that is asked about.</summary>
    public Mission? mission;

    /// <summary>The answer that sets it off.</summary>
    public bool completed;

    public override Task OnPostLoadFirst()
    {
        if (Has(mission, nameof(mission)) && mission.completed == completed)
            SetOffTrigger();
        return Task.CompletedTask;
    }
}
