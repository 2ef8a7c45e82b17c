/// <summary>
/// Plays a conversation between units of the level. They are actors from the battle's start, and take no turn until they
/// are disturbed or a list releases them.
/// </summary>
public sealed class DialogueAction : GameAction, IChecked
{
    /// <summary>The conversation's category in the dialogue documents.</summary>
    public string dialogueTitle = "";

    /// <summary>The cutscene on the same object starts it.</summary>
    public bool startWithCutscene = true;

    /// <summary>Who takes part: the first is "Actor0".</summary>
    public List<Entity> entities = [];

    [GameSave] public bool dialogueStarted;
    [GameSave] public bool dialogueFinished;

    /// <summary>Its turn has come, but a line may still wait for the player's turn.</summary>
    [GameSave] bool isUnderWay;

    public readonly EventList onDialogueBegin = new();
    public readonly EventList onDialogueFinish = new();

    bool beenInterrupted;

    public DialoguePool? DialoguePool { get; private set; }

    public bool IsInterrupted => DialoguePool is { IsInterrupted: true } || entities.Exists(IsDisturbed);

    static List<DialogueAction> ActiveDialogues => DialogueSystem.Instance.OrNone()?.activeLevelDialogues ?? [];

    public void AddEntity(Entity entity) => entities.Add(entity);
    public void SetNewDialogueTitle(string title) => dialogueTitle = title;

    public override async Task OnPostLoadFirst()
    {
        await base.OnPostLoadFirst();
        CastActors();
    }

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        ActiveDialogues.Add(this);
        // What a save has caught in the middle begins anew.
        if (isUnderWay || dialogueStarted && !dialogueFinished)
        {
            DialogueSystem.Instance.OrNone()?.DropDialogueOf(this);
            ResumeAtGameStart(DoAction);
        }
        Listen(Bus.onEntityDeath, OnDeath);
        Listen(onDialogueFinish, Leave);
    }

    protected override void OnAction() => PlayDialogue();

    public void PlayDialogue()
    {
        if (!entities.TrueForAll(actor => actor.Alive() && actor.IsAlive))
            return;
        if ((DialoguePool = DialogueSystem.Instance.OrNone()?.StartDialogue(dialogueTitle, entities)) is { } pool)
            pool.DA = this;
    }

    /// <summary>The dialogue system calls this when the conversation's turn has come.</summary>
    public void StartDialogueTests(DialoguePool pool)
    {
        DialoguePool = pool;
        // One that waited in a saved queue has come back without its cast.
        pool.SetOverrideActors(entities);
        isUnderWay = true;
        Run(WatchForInterruption(pool));
        // Not on this object, which a speaker's death, or the level, may switch off in the middle: its end must be heard all the same.
        DialogueSystem.Instance!.Run(WatchForEnd(pool));
    }

    public void Interrupt()
    {
        if (beenInterrupted)
            return;
        var isFree = true;
        foreach (var actor in entities.Living())
            if (actor.unit.Alive())
            {
                actor.unit.isInterrupted = isFree &= !HasAnotherPart(actor);
                if (isFree)
                    actor.unit.IsAnActor = false;
            }
        DialoguePool?.Interrupt();
        beenInterrupted = true;
        Leave();
    }

    public void Check(Mistakes mistakes)
    {
        if (dialogueTitle != "" && !DialogueDocument.AnyHas(dialogueTitle))
            mistakes.Add(nameof(dialogueTitle), $"no dialogue document has the category '{dialogueTitle}'.");
    }

    void CastActors()
    {
        foreach (var actor in entities)
            if (!actor.Alive())
                Log.Error($"Dialogue Action \"{Name}\" is missing an actor");
            else if (actor.unit.Alive() && actor.IsAlive)
                actor.unit.IsAnActor = true;
    }

    static bool IsDisturbed(Entity actor) => actor.Alive() && actor.unit.OrNone() is { isInterrupted: true };

    bool HasAnotherPart(Entity actor) =>
        CutsceneManager.Instance.AllLevelCutscenes.Living().Exists(scene => !scene.sceneCompleted && scene.HasActor(actor))
        || ActiveDialogues.Living().Exists(other => other != this && other.entities.Contains(actor));

    IEnumerator WatchForInterruption(DialoguePool pool)
    {
        while (!dialogueFinished && !pool.IsInterrupted)
        {
            if (IsInterrupted)
            {
                Interrupt();
                break;
            }
            yield return null;
        }
    }

    IEnumerator WatchForEnd(DialoguePool pool)
    {
        while (pool.IsActive)
        {
            if (pool.IsPlaying && !dialogueStarted)
            {
                onDialogueBegin.Raise();
                dialogueStarted = true;
            }
            yield return null;
        }
        (dialogueFinished, isUnderWay) = (true, false);
        onDialogueFinish.Raise();
    }

    void OnDeath(Entity dead)
    {
        if (!dead.Alive() || !entities.Contains(dead))
            return;
        Interrupt();
        foreach (var trigger in AllBelow<Trigger>(inactive: true))
        {
            trigger.Object.SetActive(false);
            trigger.enabled = false;
        }
    }

    void Leave()
    {
        StopListening();
        ActiveDialogues.Remove(this);
    }
}
