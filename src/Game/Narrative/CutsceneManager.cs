/// <summary>Plays the level's cutscenes one after another.</summary>
public sealed class CutsceneManager : Component
{
    static CutsceneManager? instance;

    /// <summary>Told when one has ended.</summary>
    public readonly EventList onCutsceneFinish = new();

    public static List<Cutscene> cutsceneQueue { get; } = [];

    /// <summary>Made when somebody asks.</summary>
    public static CutsceneManager Instance => TheOne.WhenAsked(ref instance, nameof(CutsceneManager));

    public List<Cutscene> AllLevelCutscenes { get; } = [];

    /// <summary>Nobody's gaze is shown, between cutscenes either.</summary>
    public bool KeepVisionConesHidden { get; set; }

    public static bool CutscenePlaying => Cutscene.current.Alive() && Cutscene.current.isPlaying;

    /// <summary>Playing, or being hurried through.</summary>
    public static bool IsCutsceneActive => CutscenePlaying || Cutscene.current.Alive() && Cutscene.current.skipping;

    /// <summary>Every cutscene calls this when it is created.</summary>
    public void Add(Cutscene _cutscene)
    {
        AllLevelCutscenes.Add(_cutscene);
        AllLevelCutscenes.SortByOrder(cutscene => cutscene.Object.SiblingIndex);
    }

    public bool AlreadyInQueue(Cutscene _cutscene) => cutsceneQueue.Contains(_cutscene);

    public void QueueCutscene(Cutscene _cutscene)
    {
        if (!AlreadyInQueue(_cutscene))
            cutsceneQueue.Add(_cutscene);
    }
}
