/// <summary>Plays the level's cutscenes one after another.</summary>
public sealed class CutsceneManager : Component
{
    static CutsceneManager? instance;

    /// <summary>Told when a clip begins, and when a scene has ended.</summary>
    public readonly EventList onCutsceneStart = new(), onCutsceneFinish = new();

    /// <summary>The one that plays stays its head until its end events.</summary>
    public static List<Cutscene> cutsceneQueue { get; } = [];

    /// <summary>Made when somebody asks.</summary>
    public static CutsceneManager Instance => TheOne.WhenAsked(ref instance, nameof(CutsceneManager));

    public List<Cutscene> AllLevelCutscenes { get; } = [];

    /// <summary>Nobody's gaze is shown, between cutscenes either.</summary>
    public bool KeepVisionConesHidden { get; set; }

    /// <summary>One plays or is about to, or what it leads to is still to come.</summary>
    public static bool IsAnyDue => Cutscene.current.Alive() || cutsceneQueue.Exists(static cutscene => cutscene.Alive());

    public static bool CutscenePlaying => Cutscene.current.OrNone() is { isPlaying: true };
    public static bool IsCutsceneSkipping => Cutscene.current.OrNone() is { skipping: true };
    public static bool IsCutsceneActive => CutscenePlaying || IsCutsceneSkipping;

    protected override void OnCreate()
    {
        if (enabled = TheOne.FirstWinsOthersRest(ref instance, this))
            cutsceneQueue.Clear();
    }

    protected override void OnFirstStep()
    {
        onCutsceneStart.Add(UpdateMenuButton);
        onCutsceneStart.Add(PathPrediction.HidePath);
        onCutsceneFinish.Add(UpdateMenuButton);

        static void UpdateMenuButton() => PauseMenuButton.pmb.OrNone()?.UpdateVisibility();
    }

    protected override void OnStep() => PlayNextInQueue();

    /// <summary>Every cutscene calls this when it is created.</summary>
    public void Add(Cutscene cutscene)
    {
        AllLevelCutscenes.Add(cutscene);
        AllLevelCutscenes.SortByOrder(one => one.Object.SiblingIndex);
    }

    public bool AlreadyInQueue(Cutscene cutscene) => cutsceneQueue.Contains(cutscene);

    public void QueueCutscene(Cutscene cutscene)
    {
        if (!AlreadyInQueue(cutscene) && !cutscene.IsInterrupted)
            cutsceneQueue.Add(cutscene);
    }

    public void QueueCutscene(int index)
    {
        if (AllLevelCutscenes.GetSafe(index).OrNone() is { } cutscene)
            QueueCutscene(cutscene);
    }

    public void PlayNextInQueue()
    {
        if (cutsceneQueue is not [var next, ..] || Cutscene.current.Alive())
            return;
        // What is gone or switched off can't play, and every turn would wait for it.
        if (next.OrNone() is not { Object.Active: true })
            cutsceneQueue.RemoveAt(0);
        else if (!(Cutscene.current = next).isPlaying)
            next.Play();
    }

    public void OnCutsceneFinish(Cutscene cutscene)
    {
        cutsceneQueue.Remove(cutscene);
        Cutscene.current = null;
        onCutsceneFinish.Raise();
    }
}
