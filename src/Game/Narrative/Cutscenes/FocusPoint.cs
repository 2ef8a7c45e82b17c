/// <summary>Takes the camera to something, rests there, and goes on.</summary>
public sealed class FocusPoint : GameAction
{
    public enum PanMethod { SetSpeed, SetTime }
    public enum MusicTriggerTime { OnBegin, OnReached, OnFinishedLinger }

    double arrival;
    Routine? visit;

    /// <summary>What the camera looks at.</summary>
    public Transform? focusTargetTransform;

    /// <summary>Whether <see cref="camSpeed"/> or <see cref="panTime"/> says how fast.</summary>
    public PanMethod panMethod = PanMethod.SetTime;

    /// <summary>How fast the camera moves there with SetSpeed, in metres a second.</summary>
    public float camSpeed = 10;

    /// <summary>How long the camera takes to get there with SetTime, in seconds.</summary>
    public float panTime = 1;

    /// <summary>Seconds for which the camera rests there.</summary>
    public float lingerTime;

    /// <summary>The camera comes closer for the first part of the rest.</summary>
    public bool ZoomOnLinger;

    /// <summary>How much closer the camera comes: 1 is the whole way in.</summary>
    public float additionalZoom;

    /// <summary>Seconds for which the camera stays closer.</summary>
    public float zoomLingerTime = 1;

    /// <summary>It has the camera only once.</summary>
    public bool singleFocus;

    /// <summary>It waits for this side's turn.</summary>
    public TurnManager.TurnType turnRestriction;

    /// <summary>The music changes to <see cref="musicLibrary"/>.</summary>
    public bool changeMusic;

    /// <summary>The piece to which the music changes.</summary>
    public AudioLibrary? musicLibrary;

    /// <summary>When the music changes.</summary>
    public MusicTriggerTime musicTriggerTime;

    /// <summary>It takes the camera.</summary>
    public readonly EventList onBegin = new();

    /// <summary>The camera is there.</summary>
    public readonly EventList onFinish = new();

    /// <summary>The rest is over.</summary>
    public readonly EventList onLingerFinish = new();

    /// <summary>It has not yet had the camera.</summary>
    [GameSave] public bool once = true;

    /// <summary>The camera has been there.</summary>
    public bool finished { get; set; }

    bool zooms => ZoomOnLinger && lingerTime > 0;

    bool IsItsTurn =>
        turnRestriction is TurnManager.TurnType.None or TurnManager.TurnType.Any || turnRestriction == TurnManager.currentTurn;

    public bool IsFinishedLinger => lingerTime <= 0
        || finished && Time.Now >= arrival + (zooms ? MathF.Max(lingerTime, zoomLingerTime) : lingerTime);

    public float ExtraZoom => zooms && finished && Time.Now < arrival + zoomLingerTime ? additionalZoom : 0;

    /// <summary>Takes the camera as soon as no other point has it.</summary>
    public void Begin()
    {
        if (!focusTargetTransform.Alive())
            Log.Error($"Null transform passed to Focus Point on {Name}");
        else if ((once || !singleFocus) && Object.Active)
        {
            finished = false;
            visit?.Stop();
            visit = Run(TakeCamera(FocusPointCam.Instance));
            ChangeMusic(MusicTriggerTime.OnBegin);
            return;
        }
        if (visit is not { IsDone: false } && FocusPointCam.Instance.OrNone()?.focus != this)
            GiveUp();
    }

    /// <summary>Takes the camera at once, and waits until that has nothing more to show.</summary>
    public IEnumerator HoldCamera()
    {
        var camera = FocusPointCam.Instance;
        camera.SetCurrent(this);
        while (camera.Alive() && camera.IsOverriding)
            yield return null;
    }

    /// <summary>The camera calls this when it arrives.</summary>
    public void OnFinish()
    {
        finished = true;
        arrival = Time.Now;
        onFinish.Raise();
        ChangeMusic(MusicTriggerTime.OnReached);
    }

    protected override void OnAction() => Begin();

    IEnumerator TakeCamera(FocusPointCam camera)
    {
        while (camera.focus.Alive() && camera.focus != this || !IsItsTurn)
            yield return null;
        camera.SetCurrent(this);
        once = false;
        onBegin.Raise();
        while (camera.focus == this)
            yield return null;
        // Whoever hands the camera a point directly takes it from this one, even on the way.
        if (!finished)
            GiveUp();
        onLingerFinish.Raise();
        ChangeMusic(MusicTriggerTime.OnFinishedLinger);
    }

    /// <summary>Nothing will come of it, and nobody shall wait for that.</summary>
    void GiveUp() => (finished, arrival) = (true, double.MinValue);

    void ChangeMusic(MusicTriggerTime moment)
    {
        if (changeMusic && moment == musicTriggerTime && musicLibrary.Alive())
            BackgroundMusicManager.Instance.OrNone()?.ChangeBGM(musicLibrary);
    }
}
