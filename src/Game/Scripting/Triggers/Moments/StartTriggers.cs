/// <summary>Goes off when the battle starts. After a load it must be repeating, and allowed to go off during loads.</summary>
public sealed class GameStartTrigger : Trigger
{
    protected override void OnCreate()
    {
        base.OnCreate();
        if (InitialisationManager.Instance.OrNone() is { } start)
            Listen(repeatingTrigger ? start.onGameStartEvery : start.onGameStartOnce, SetOffUnlessSpent);
    }

    protected override void OnDisable() => StopListening();
}

/// <summary>Goes off as soon as the level is in place, before the battle starts.</summary>
public sealed class PostLoadTrigger : Trigger
{
    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        SetOffTrigger();
    }
}

/// <summary>Goes off only when a list calls it: a place to gather what the beginning of a fight does.</summary>
public sealed class StartBattleTrigger : Trigger;
