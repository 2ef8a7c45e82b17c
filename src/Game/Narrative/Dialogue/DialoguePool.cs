/// <summary>The ways of saying one thing.</summary>
public sealed class DialogueCategory(TurnManager.TurnType turnType)
{
    public List<DialoguePool> dialogueVariations { get; } = [];

    /// <summary>In whose turn it is said; None is any.</summary>
    public TurnManager.TurnType turnType { get; } = turnType;

    /// <summary>Any of those that the tags allow; a unique one is gone after that.</summary>
    public DialoguePool? ConsumeVariation(string tags)
    {
        var allowed = dialogueVariations.FindAll(variation => variation.Allowed(tags));
        var drawn = Whim.Of(allowed);
        if (drawn is { isUnique: true })
            dialogueVariations.Remove(drawn);
        return drawn?.Copy();
    }
}

/// <summary>One variation of a dialogue: a short script of lines, waits and cues.</summary>
public sealed class DialoguePool
{
    [GameSave] public List<DialogueCommand> commands = [];
    [GameSave] bool isInterrupted;

    /// <summary>An interruption drops its remaining lines; otherwise only their waits.</summary>
    [GameSave] public bool isInterruptable = true;

    /// <summary>It is said once in a battle.</summary>
    [GameSave] public bool isUnique = true;

    /// <summary>Smaller is more urgent.</summary>
    [GameSave] public int priorityValue = 99;
    [GameSave] public TurnManager.TurnType turnType = TurnManager.TurnType.Human;
    [GameSave] public string dialogueAudio = "";
    [GameSave] string restrictTags = "";

    /// <summary>The level's action that started it; none for barks and announcements.</summary>
    [GameSave] public DialogueAction? DA { get; set; }

    /// <summary>It has cut others short, and the announcer falls silent before it begins.</summary>
    public bool CutsIn { get; set; }

    public bool IsInterrupted => isInterrupted;
    public int PriorityValue => priorityValue;
    public bool IsActive => DialogueSystem.Instance.OrNone()?.IsMessagePoolActive(this) == true;
    public bool IsPlaying => DialogueSystem.Instance.OrNone()?.IsMessagePlaying(this) == true;

    public void Interrupt() => isInterrupted = true;
    public void ResetInterrupt() => isInterrupted = false;
    public void SetInteruptable(bool interruptable) => isInterruptable = interruptable;
    public void SetRestrictTags(string tags) => restrictTags = tags.Replace("  ", " ");
    public void SetOverrideActors(List<Entity>? actors) => commands.ForEach(command => command.SetOverrideActors(actors));

    /// <summary>"a or b and c" asks for c and one of the other two, anywhere in the tags and in any case.</summary>
    public bool Allowed(string tags) => restrictTags.Split(" and ", StringSplitOptions.RemoveEmptyEntries).All(choice =>
        choice.ToLowerInvariant().Split(" or ", StringSplitOptions.RemoveEmptyEntries)
            .Any(term => tags.Contains(term, StringComparison.OrdinalIgnoreCase)));

    /// <summary>Several speakers can have the same words at once: each use has its own cast, and is interrupted by itself.</summary>
    public DialoguePool Copy()
    {
        var copy = (DialoguePool)MemberwiseClone();
        copy.commands = commands.ConvertAll(command => command.Copy());
        return copy;
    }

    public IEnumerator DoCommands()
    {
        foreach (var command in commands)
        {
            (command.pool, command.turnStarted) = (this, TurnManager.Instance.OrNone()?.turnCount ?? 0);
            if (!(isInterruptable && isInterrupted))
                yield return command.DoCommand();
        }
        DialogueCommand.HideBubbles(commands.SelectMany(command => command.spokenEntityActors));
    }
}
