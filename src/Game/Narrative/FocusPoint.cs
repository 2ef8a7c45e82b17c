/// <summary>Takes the camera to something, rests there, and goes on.</summary>
public sealed class FocusPoint : GameAction
{
    public enum PanMethod { SetSpeed, SetTime }

    public Transform? focusTargetTransform;

    /// <summary>Whether <see cref="camSpeed"/> or <see cref="panTime"/> says how fast.</summary>
    public PanMethod panMethod = PanMethod.SetTime;

    /// <summary>In metres a second.</summary>
    public float camSpeed = 10;

    /// <summary>In seconds.</summary>
    public float panTime = 1;

    /// <summary>Seconds to rest there.</summary>
    public float lingerTime;

    public readonly EventList onBegin = new();

    /// <summary>The camera is there.</summary>
    public readonly EventList onFinish = new();
    public readonly EventList onLingerFinish = new();

    /// <summary>It has not yet had the camera.</summary>
    [GameSave] public bool once = true;

    /// <summary>The camera has been there.</summary>
    public bool finished { get; set; }
    public bool IsFinishedLinger => lingerTime == 0;
    public float ExtraZoom => 0;

    public void Begin() => throw new NotImplementedException();

    /// <summary>The camera calls this when it arrives.</summary>
    public void OnFinish()
    {
        finished = true;
        onFinish.Raise();
    }

    protected override void OnAction() => Begin();
}
