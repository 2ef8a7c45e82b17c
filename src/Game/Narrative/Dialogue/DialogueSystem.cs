/// <summary>Gives the characters their words: hands out what the documents hold, and plays one dialogue at a time.</summary>
public sealed class DialogueSystem : Component, IChecked
{
    /// <summary>What the announcer may speak of; each is the name of a category.</summary>
    public enum TriggerEvents
    {
        HumanDeath, CivEscape, SectionClear, LevelObjectiveEvent, AlienSpotted, Switch1Hit, Switch2Hit, FinalSwitchHit,
        LevelComplete, OpeningMessage, OpeningMessage2, MiscMessage, SetPiece1, SetPiece2,
    }

    static DialogueSystem? instance;

    /// <summary>All that can be said in this battle.</summary>
    public List<DialogueDocument> textAssets = [];

    /// <summary>Writes each category and variation to the log as it is read.</summary>
    public bool debugMessages;

    /// <summary>No dialogue has started in this round.</summary>
    [GameSave] public bool noPAThisRound = true;

    [GameSave] DialoguePool? current;
    [GameSave] List<DialoguePool> allCommandLists = [];

    readonly Dictionary<string, DialogueCategory> dialogueCategories = [];
    readonly Listening listening = new();

    /// <summary>None where nobody speaks.</summary>
    public static DialogueSystem? Instance => instance;

    /// <summary>The level's conversations that are not over.</summary>
    public List<DialogueAction> activeLevelDialogues { get; } = [];

    /// <summary>Recordings of announcements, by a variation's "audio". A line without one is only typed.</summary>
    public Dictionary<string, AudioLibrary> dialogueDictionary { get; } = [];

    protected override void OnCreate() => TheOne.FirstWinsOthersRest(ref instance, this);

    protected override void OnFirstStep()
    {
        var reader = new DialogueReader(dialogueCategories, Log.Error) { IsChatty = debugMessages };
        foreach (var document in textAssets)
            if (reader.Read(document.Text) is { } error)
                Log.Info($"XML error: {document.Text} Line: {error.LineNumber} Position: {error.LinePosition}");
        listening.Add(GlobalEventsManager.Instance.onPAEventTrigger, PAEventTriggered);
        listening.Add(GlobalEventsManager.Instance.onPAMessageSuccess, () => noPAThisRound = false);
        Run(CommandListLoop());
    }

    protected override void OnDestroy() => listening.End();

    public void Check(Mistakes mistakes)
    {
        foreach (var address in Content.In(DialogueDocument.Folder))
            if (!textAssets.Contains(Content.Get<DialogueDocument>(address)))
                mistakes.Add(nameof(textAssets), $"{address} isn't listed, so nothing of it is ever said.");
    }

    /// <summary>
    /// Plays a variation of a category. None, and nothing plays, for an unknown one, or one that has nothing left to say.
    /// </summary>
    public DialoguePool? StartDialogue(string dialogueEvent, List<Entity>? actors)
    {
        var pool = ConsumeMessagePool(dialogueEvent, "");
        StartDialogue(pool, actors);
        return pool;
    }

    /// <summary>Plays a variation of a dialogue. If it is more urgent than what plays, it cuts all others short.</summary>
    public void StartDialogue(DialoguePool? pool, List<Entity>? actors)
    {
        if (pool is null)
            return;
        pool.SetOverrideActors(actors);
        // What has been cut short already is only on its way out.
        pool.CutsIn = allCommandLists.Find(static other => !other.IsInterrupted) is { } next && pool.PriorityValue < next.PriorityValue;
        if (pool.CutsIn)
            allCommandLists.ForEach(static other => other.Interrupt());
        AddCommandList(pool);
    }

    public DialoguePool? ConsumeMessagePool(string category, string tags) =>
        dialogueCategories.GetValueOrDefault(category)?.ConsumeVariation(tags);

    public void AddCommandList(DialoguePool pool) => allCommandLists.Add(pool);

    /// <summary>Forgets what a save has brought back of a conversation that begins anew.</summary>
    public void DropDialogueOf(DialogueAction action) => allCommandLists.RemoveAll(pool => pool.DA == action);

    public IEnumerator InterruptCurrentCommands()
    {
        while (allCommandLists is [var head, ..])
        {
            head.Interrupt();
            yield return null;
        }
        if (Announcements.Instance.OrNone() is { } announcer)
            yield return announcer.CancelAnnouncements();
    }

    public bool IsMessagePoolActive() => current != null;

    /// <summary>The variation waits, plays, or has a line with the announcer.</summary>
    public bool IsMessagePoolActive(DialoguePool pool) =>
        allCommandLists.Contains(pool) || Announcements.Instance.OrNone()?.HoldsLineOf(pool) == true;

    public bool IsMessagePlaying(DialoguePool pool) => pool == current && pool.turnType == TurnManager.currentTurn;

    public static bool ChancePassed(int chance) => chance >= Whim.Below(101);

    void PAEventTriggered(TriggerEvents news, int chance)
    {
        // The loudspeakers' panel would lie over what the lesson shows, and the player reads its words.
        if (!Lesson.IsUnderWay && ChancePassed(chance))
            StartDialogue($"{news}", null);
    }

    IEnumerator CommandListLoop()
    {
        while (true)
        {
            // Also what a save says was playing: nothing is.
            current = null;
            if (InitialisationManager.initialising || allCommandLists is not [var next, ..]
                || next.turnType != TurnManager.currentTurn && next.turnType != TurnManager.TurnType.None)
            {
                yield return null;
                continue;
            }
            if (next.CutsIn)
            {
                next.CutsIn = false;
                yield return Announcements.Instance.OrNone()?.CancelAnnouncements();
                // Its turn may be over.
                continue;
            }
            next.DA.OrNone()?.StartDialogueTests(next);
            current = next;
            GlobalEventsManager.Instance.onPAMessageSuccess.Raise();
            yield return Run(next.DoCommands());
            allCommandLists.Remove(next);
        }
    }
}
