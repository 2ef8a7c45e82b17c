public enum Swipe { None, Up, Down, Left, Right, UpLeft, UpRight, DownLeft, DownRight }

/// <summary>Tells of swipes anywhere on the screen, and of the element where they began.</summary>
public sealed class SwipeManager : Component
{
    const float eightDirAngle = 0.906f, fourDirAngle = 0.5f;

    /// <summary>Pixels to a centimetre on a screen that doesn't tell its own.</summary>
    const float dpcm = 72 / 2.54f;

    static readonly (Swipe Swipe, Vector2 Way)[] cardinalDirections =
    [
        (Swipe.Up, new(0, 1)), (Swipe.Down, new(0, -1)), (Swipe.Right, new(1, 0)), (Swipe.Left, new(-1, 0)),
        (Swipe.UpRight, new(1, 1)), (Swipe.UpLeft, new(-1, 1)), (Swipe.DownRight, new(1, -1)), (Swipe.DownLeft, new(-1, -1)),
    ];

    public static readonly EventList<Swipe, Vector2, SceneObject?> OnSwipeDetected = new();

    /// <summary>How long a swipe must be, in centimetres.</summary>
    public float minSwipeLength = 0.5f;

    /// <summary>A swipe counts as soon as it is long enough, not when it ends.</summary>
    public bool triggerSwipeAtMinLength;

    /// <summary>Swipes aslant count too.</summary>
    public bool useEightDirections;

    double swipeStartTime;
    bool swipeEnded = true;
    Vector2 firstPressPos;
    SceneObject? swipedGO;

    /// <summary>The swipe of this frame.</summary>
    public Swipe swipeDirection { get; private set; }

    public bool IsSwiping => swipeDirection != Swipe.None;

    protected override void OnStep()
    {
        swipeDirection = Swipe.None;
        if (Input.PointerPressed)
        {
            swipedGO = Interface.At(Input.Pointer).OrNone() ?? swipedGO.OrNone();
            (firstPressPos, swipeStartTime, swipeEnded) = (Input.Pointer, Time.Now, false);
        }
        else if (!swipeEnded && (Input.PointerReleased || triggerSwipeAtMinLength && Input.PointerHeld))
            Detect(Input.Pointer - firstPressPos);
    }

    void Detect(Vector2 swipe)
    {
        if (swipe.Length() / dpcm < minSwipeLength)
            return;
        var least = useEightDirections ? eightDirAngle : fourDirAngle;
        swipeDirection = Array.Find(cardinalDirections, entry => Vector2.Dot(entry.Way, Vector2.Normalize(swipe)) > least).Swipe;
        swipeEnded = true;
        OnSwipeDetected.Raise(swipeDirection, swipe * (float)(Time.Now - swipeStartTime), swipedGO);
    }
}
