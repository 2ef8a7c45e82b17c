/// <summary>Plays the level's cutscenes one after another.</summary>
public sealed class CutsceneManager : Component
{
    static CutsceneManager? instance;

    readonly List<Cutscene> queue = [];

    /// <summary>Made when somebody asks.</summary>
    public static CutsceneManager Instance => TheOne.WhenAsked(ref instance, nameof(CutsceneManager));

    public static bool CutscenePlaying => Cutscene.current.Alive() && Cutscene.current.isPlaying;

    /// <summary>Playing, or being hurried through.</summary>
    public static bool IsCutsceneActive => CutscenePlaying || Cutscene.current.Alive() && Cutscene.current.skipping;

    public bool AlreadyInQueue(Cutscene _cutscene) => queue.Contains(_cutscene);

    public void QueueCutscene(Cutscene _cutscene)
    {
        if (!AlreadyInQueue(_cutscene))
            queue.Add(_cutscene);
    }
}
