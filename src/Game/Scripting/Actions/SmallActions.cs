/// <summary>Runs a list; a way to give one a delay.</summary>
public sealed class CustomAction : GameAction
{
    /// <summary>The list that runs.</summary>
    public readonly EventList action = new();

    protected override void OnAction() => action.Raise();
}

/// <summary>Gives the player an achievement, without delay.</summary>
public sealed class AchievementCompleteAction : GameAction
{
    /// <summary>The achievement's name.</summary>
    public string achievementKey = "";

    public override void DoAction()
    {
        if (enabled)
            Achievements.Instance.OrNone()?.CompleteAchievement(achievementKey);
    }
}

/// <summary>Reveals, completes, fails or hides an objective, without delay.</summary>
public sealed class ChangeObjectiveStateAction : GameAction
{
    /// <summary>The objective that changes.</summary>
    public Objective? objective;

    /// <summary>What the objective becomes.</summary>
    public ObjectiveStatus status;

    public override void DoAction()
    {
        if (!objective.Alive())
            return;
        Action change = status switch
        {
            ObjectiveStatus.Revealed => objective.Reveal,
            ObjectiveStatus.Completed => objective.Complete,
            ObjectiveStatus.Failed => objective.Fail,
            _ => objective.Hide,
        };
        change();
    }
}

/// <summary>Gives the announcer something to speak of.</summary>
public sealed class PAMessageAction : GameAction
{
    /// <summary>What has happened, for the announcer to speak of.</summary>
    public DialogueSystem.TriggerEvents messageType;

    /// <summary>How likely it is announced, in percent.</summary>
    public int chance = 100;

    protected override void OnAction() => Bus.onPAEventTrigger.Raise(messageType, chance);
}
