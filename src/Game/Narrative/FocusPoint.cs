/// <summary>Takes the camera to something, rests there, and goes on.</summary>
public sealed class FocusPoint : GameAction
{
    public enum PanMethod { SetSpeed, SetTime }

    double arrival;

    public Transform? focusTargetTransform;

    /// <summary>Whether <see cref="camSpeed"/> or <see cref="panTime"/> says how fast.</summary>
    public PanMethod panMethod = PanMethod.SetTime;

    /// <summary>In metres a second.</summary>
    public float camSpeed = 10;

    /// <summary>In seconds.</summary>
    public float panTime = 1;

    /// <summary>Seconds to rest there.</summary>
    public float lingerTime;

    /// <summary>The camera comes closer for the first part of the rest.</summary>
    public bool ZoomOnLinger;

    /// <summary>How much closer: 1 is the whole way in.</summary>
    public float additionalZoom;

    /// <summary>Seconds that it stays closer.</summary>
    public float zoomLingerTime = 1;

    public readonly EventList onBegin = new();

    /// <summary>The camera is there.</summary>
    public readonly EventList onFinish = new();
    public readonly EventList onLingerFinish = new();

    /// <summary>It has not yet had the camera.</summary>
    [GameSave] public bool once = true;

    /// <summary>The camera has been there.</summary>
    public bool finished { get; set; }

    bool zooms => ZoomOnLinger && lingerTime > 0;

    public bool IsFinishedLinger => lingerTime <= 0
        || finished && Time.Now >= arrival + (zooms ? MathF.Max(lingerTime, zoomLingerTime) : lingerTime);

    public float ExtraZoom => zooms && finished && Time.Now < arrival + zoomLingerTime ? additionalZoom : 0;

    /// <summary>Takes the camera as soon as no other point has it.</summary>
    public void Begin()
    {
        finished = false;
        if (focusTargetTransform.Alive())
            Run(TakeCamera(FocusPointCam.Instance));
        else
            Log.Error($"Null transform passed to Focus Point on {Name}");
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
    }

    protected override void OnAction() => Begin();

    IEnumerator TakeCamera(FocusPointCam camera)
    {
        while (camera.focus.Alive() && camera.focus != this)
            yield return null;
        camera.SetCurrent(this);
        once = false;
        onBegin.Raise();
        while (camera.focus == this)
            yield return null;
        onLingerFinish.Raise();
    }
}
