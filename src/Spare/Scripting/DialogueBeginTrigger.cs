/// <summary>Goes off when a scripted conversation begins to play.</summary>
public sealed class DialogueBeginTrigger : Trigger
{
    /// <summary>The conversation.</summary>
    public DialogueAction? dialogueAction;

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (!triggered && Has(dialogueAction, nameof(dialogueAction)))
            Listen(dialogueAction.onDialogueBegin, TriggerBegin);
    }

    public void TriggerBegin() => SetOffTrigger();
}
