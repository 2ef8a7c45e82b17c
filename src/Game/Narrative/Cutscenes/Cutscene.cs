/// <summary>A clip that plays while the battle waits; content/cutscenes/README.md says how one is written.</summary>
public sealed partial class Cutscene : GameBehaviour
{
    /// <summary>Where the camera looks, a quarter turn apart.</summary>
    public enum StandardRotations { NorthWest, NorthEast, SouthWest, SouthEast }

    /// <summary>What a skip multiplies the camera's pace by: time itself runs fast then.</summary>
    public const float SkipSpeed = 1;

    /// <summary>How many times as fast the battle runs behind a skip's black screen.</summary>
    public const float SkipTimeSpeed = 50;

    [GameSave] public bool sceneCompleted;

    /// <summary>The name by which it is found and reported.</summary>
    [GameSave] public string cutsceneName = "";

    /// <summary>It plays when the battle starts for the first time.</summary>
    [GameSave] public bool autoPlay;

    /// <summary>Bars close in from above and below.</summary>
    public bool useBlackBars = true;

    /// <summary>The screen turns black at once, and stays so until the clip says otherwise; not with autoPlay.</summary>
    public bool startFaded;

    /// <summary>The player may hurry through it, and is told how.</summary>
    public bool allowSkip = true;

    /// <summary>The menu's key halts it.</summary>
    public bool allowPause = true;

    /// <summary>The pointer stays in sight.</summary>
    public bool showCursor = true;

    /// <summary>The player may move the camera while it plays.</summary>
    public bool allowInput;

    /// <summary>The battle's screen stays while it plays.</summary>
    public bool displayHUD;

    /// <summary>Units that play no part in it can't be seen while it plays.</summary>
    public bool HideNonActors = true;

    /// <summary>Units that play no part in it are switched off while it plays.</summary>
    public bool DisableNonActors;

    /// <summary>Nobody's gaze is shown while it plays.</summary>
    public bool hideVisionCones = true;

    /// <summary>It shows a movie, which sees to the mix and hears of a skip.</summary>
    public bool cutsceneIsVideo;

    /// <summary>Whether it was skipped is reported.</summary>
    public bool recordAnalytics;

    /// <summary>The camera takes its first place behind a black screen.</summary>
    public bool hidePreCutsceneCamChanges;

    /// <summary>Takes the camera to its first place.</summary>
    public FocusPoint? setPosition;

    /// <summary>The camera begins at <see cref="zoomLevel"/>.</summary>
    public bool setZoom = true;

    /// <summary>How far the camera has come in when it begins, in metres from its highest place.</summary>
    public float zoomLevel = 5;

    /// <summary>The camera turns to <see cref="cameraRotation"/> first.</summary>
    public bool setRotation = true;

    /// <summary>Where the camera looks at first, if the scene sets that.</summary>
    public StandardRotations cameraRotation;

    /// <summary>An actor who is disturbed, dead or gone ends the talk, and keeps the scene from starting.</summary>
    public bool allowInterruption;

    /// <summary>An interruption of the scene's talk counts like a disturbed actor; only with allowInterruption.</summary>
    public bool allowDialogueInterruption;

    /// <summary>The camera gets back what it had when the clip began: its place, its heading and its zoom.</summary>
    public bool resetCameraPosition = true, resetCameraRotation = true, resetCameraZoom = true;

    /// <summary>The camera stays with the rig afterwards.</summary>
    public bool keepCutsceneCamera;

    /// <summary>The camera goes back behind a black screen.</summary>
    public bool hideResets;

    /// <summary>A skip uncovers the screen again.</summary>
    public bool fadeInPostSkip = true;

    /// <summary>No gaze is shown afterwards either.</summary>
    public bool keepVisionHidden;

    /// <summary>The battle's screen and the units' signs stay away afterwards.</summary>
    public bool keepUIHidden;

    /// <summary>Who plays a part: of those with a figure, the first is "Actor0".</summary>
    public List<SceneObject> actors = [];

    /// <summary>Other figures that the clip cues: the first is "Animation0".</summary>
    public List<Animator> animators = [];

    /// <summary>Other clips that it starts and stops: the first is "Animation0".</summary>
    public List<ClipPlayer> animations = [];

    /// <summary>What else the clip calls by name.</summary>
    public List<SceneObject> extraObjects = [];

    /// <summary>Told before the camera moves, when the stage is set, and when the clip begins.</summary>
    public readonly EventList onPreCutscene = new(), onJustBeforeSceneStart = new(), onCutsceneStart = new();

    /// <summary>The clip is over.</summary>
    public readonly EventList onLastFrameReached = new();

    /// <summary>The battle goes on: once for each playing, skipped or not.</summary>
    public readonly EventList onCutsceneFinish = new();

    ClipPlayer? ani;
    DialogueAction? dialogue;

    /// <summary>The one that has the stage, from its start to its end events. The manager sets it.</summary>
    public static Cutscene? current { get; set; }

    public bool isPlaying { get; set; }

    /// <summary>Units react to what they see and hear while it plays.</summary>
    [Data] public bool allowUnitSightHearing { get; set; }

    /// <summary>What the camera follows while the clip has it.</summary>
    public Transform? CameraOverride { get; private set; }

    public List<FocusPoint> focusPoints { get; private set; } = [];

    internal static FadePanel? fadePanel => Singleton.GetSingletonOfType<FadePanel>();

    protected override void OnCreate()
    {
        base.OnCreate();
        CutsceneManager.Instance.Add(this);
        (dialogue, ani, focusPoints) = (Get<DialogueAction>(), Below<ClipPlayer>(), AllBelow<FocusPoint>());
        CameraOverride = Below<CutsceneEvents>().OrNone()?.Object.Find("CameraFollow").OrNone()?.Transform;
        if (!ani.Alive())
            Log.Warning("Cutscene is missing an animation component!");
    }

    public override async Task OnPostLoadFirst()
    {
        await base.OnPostLoadFirst();
        CastActors();
    }

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        FindFigures();
        foreach (var figure in entAnimators)
            if (figure.Alive())
                UpdateActorLayer(figure);
            else
                Log.Error("Animator not found. Check your scene and see if it is up to date or needing reverted");
        if (autoPlay && InitialisationManager.Instance.Alive())
            InitialisationManager.Instance.onGameStartOnce.Add(QueueCutscene);
    }

    public void QueueCutscene() => CutsceneManager.Instance.QueueCutscene(this);
    public void PlayCutscene() => QueueCutscene();
    public void SetCameraRotation(float yaw) => CutsceneCam.Instance.OrNone()?.SetRotationY(yaw);
    public void DoMixerTransition(string snapshot) => SFXAudioManager.Instance.OrNone()?.TransitionToSnapshot(snapshot);

    public void SetCameraRotation(StandardRotations rotation)
    {
        if (Enum.IsDefined(rotation))
            SetCameraRotation(90f * ((int)rotation - 1));
    }
}
