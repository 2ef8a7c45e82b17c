/// <summary>Goes off when a scripted conversation is over.</summary>
public sealed class DialogueCompleteTrigger : Trigger
{
    /// <summary>The conversation.</summary>
    public DialogueAction? dialogueAction;

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (!triggered && Has(dialogueAction, nameof(dialogueAction)))
            Listen(dialogueAction.onDialogueFinish, SetOffTrigger);
    }
}
