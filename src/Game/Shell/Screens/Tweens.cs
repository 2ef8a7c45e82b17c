namespace Brisko.Widget;

public sealed class Vec3Tween
{
    /// <summary>Seconds, for the coming and for the going.</summary>
    public float Time;

    /// <summary>Where the coming begins and ends.</summary>
    public Vector3 From, To;
}

/// <summary>How a screen comes and goes. Places are shares of the screen; all runs in real time.</summary>
public sealed class Tweens
{
    /// <summary>How the screen comes: its place, its turn and its size.</summary>
    public Vec3Tween sPosition = new(), sRotation = new(), sScale = new();

    /// <summary>Where the screen's place, turn and size end when it goes.</summary>
    public Vector3 ePosition, eRotation, eScale;

    /// <summary>Which of place, size and turn are used.</summary>
    public bool IsPosition, IsScale, IsRotation;

    /// <summary>The curve of all but the shrinking.</summary>
    public Ease TweenType = Ease.OutBounce;

    static Vector3 ScreenSize => new(Screen.Width, Screen.Height, 1);

    public void PlayShow(Transform screen)
    {
        if (IsPosition)
            screen.Position = sPosition.From * ScreenSize;
        if (IsScale)
            screen.LocalScale = sScale.From;
        if (IsRotation)
            screen.Angles = sRotation.From;
        Play(screen, sPosition.To, sScale.To, sRotation.To, TweenType, null);
    }

    /// <summary>Answers the last tween that it has started.</summary>
    public Tween? PlayHide(Transform screen, Action done) => Play(screen, ePosition, eScale, eRotation, Ease.InBack, done);

    Tween? Play(Transform screen, Vector3 position, Vector3 scale, Vector3 angles, Ease scaleEase, Action? done)
    {
        Tween? last = null;
        if (IsPosition)
            last = screen.MoveTo(position * ScreenSize, sPosition.Time).Eased(TweenType).InRealTime().Then(done);
        if (IsScale)
            last = screen.ScaleTo(scale, sScale.Time).Eased(scaleEase).InRealTime().Then(done);
        if (IsRotation)
            last = screen.TurnTo(angles, sRotation.Time).Eased(TweenType).InRealTime().Then(done);
        return last;
    }
}

/// <summary>Gives the screen beside it its movements.</summary>
public sealed class WidgetTween : Component
{
    /// <summary>How it comes and goes.</summary>
    public Tweens TweenData = new();
}
