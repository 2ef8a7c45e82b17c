/// <summary>A scene that plays by itself while the battle waits.</summary>
public sealed class Cutscene : GameBehaviour
{
    /// <summary>Where the camera looks, a quarter turn apart.</summary>
    public enum StandardRotations { NorthWest, NorthEast, SouthWest, SouthEast }

    /// <summary>Units that play no part in it can't be seen meanwhile.</summary>
    public bool HideNonActors = true;

    /// <summary>Nobody's gaze is shown meanwhile.</summary>
    public bool hideVisionCones;

    /// <summary>It uncovers the screen by itself.</summary>
    public bool hidePreCutsceneCamChanges;

    /// <summary>The player may move the camera meanwhile.</summary>
    public bool allowInput;

    /// <summary>Units react to what they see and hear meanwhile.</summary>
    public bool allowUnitSightHearing;

    /// <summary>The battle's screen stays meanwhile.</summary>
    public bool displayHUD;

    public List<SceneObject> actors = [];

    [GameSave] public bool sceneCompleted;
    [GameSave] public string cutsceneName = "";

    /// <summary>It plays when the game starts.</summary>
    [GameSave] public bool autoPlay;

    /// <summary>The one that has the stage, playing or about to.</summary>
    public static Cutscene? current { get; set; }

    public bool isPlaying { get; set; }

    /// <summary>The player hurries through it.</summary>
    public bool skipping { get; set; }

    /// <summary>The screen is dark, and the battle runs at <see cref="SkipTimeSpeed"/>.</summary>
    public bool fastSkipTime { get; set; }

    public float SkipTimeSpeed { get; set; } = 50;

    protected override void OnCreate()
    {
        base.OnCreate();
        CutsceneManager.Instance.Add(this);
    }

    public void AddActor(SceneObject _actor) => actors.Add(_actor);
    public void QueueCutscene() => CutsceneManager.Instance.QueueCutscene(this);

    public void SetCameraRotation(StandardRotations _rotation)
    {
        if (Enum.IsDefined(_rotation))
            CutsceneCam.Instance.OrNone()?.SetRotationY(90 * ((int)_rotation - 1));
    }

    public bool HasActor(Entity _entity) => actors.Contains(_entity.Object);
}
