/// <summary>Runs a list; a way to give one a delay.</summary>
public sealed class CustomAction : GameAction
{
    /// <summary>The list that runs.</summary>
    public readonly EventList action = new();

    protected override void OnAction() => action.Raise();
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
