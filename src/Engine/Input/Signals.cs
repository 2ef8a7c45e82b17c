namespace Engine;

/// <summary>
/// What devices report, kept until the next frame takes it. A test reports here as a window does: points are in pixels
/// from the lower left.
/// </summary>
static class Signals
{
    enum Kind { Key, StandIn, Point, Text, Touch, Lift }

    readonly record struct Signal(Kind Kind, Key Key = Key.None, float Value = 0, Vector2 At = default, int Finger = 0);

    static readonly Queue<Signal> waiting = [];
    static readonly List<(Key, int Finger)> changed = [];

    public static void Press(Key key) => Set(key, 1);
    public static void Release(Key key) => Set(key, 0);

    /// <summary>How far a stick or trigger is moved, 0 to 1; of the wheel, by how many notches.</summary>
    public static void Set(Key key, float value) => waiting.Enqueue(new(Kind.Key, key, value));

    public static void StandIn(bool isDown) => waiting.Enqueue(new(Kind.StandIn, Key.MouseLeft, isDown ? 1 : 0));
    public static void Point(Vector2 at) => waiting.Enqueue(new(Kind.Point, At: at));
    public static void Type(char character) => waiting.Enqueue(new(Kind.Text, Value: character));
    public static void Touch(int finger, Vector2 at) => waiting.Enqueue(new(Kind.Touch, At: at, Finger: finger));
    public static void Lift(int finger) => waiting.Enqueue(new(Kind.Lift, Finger: finger));

    /// <summary>
    /// Hands a frame what came, in order. What would undo a part of it waits for the next frame, so that no press is too
    /// short to be seen, and each happens where the pointer was.
    /// </summary>
    public static void Take()
    {
        changed.Clear();
        while (waiting.TryPeek(out var signal) && Fits(signal))
        {
            waiting.Dequeue();
            switch (signal.Kind)
            {
                case Kind.Key or Kind.StandIn:
                    changed.Add((signal.Key, 0));
                    Input.Change(signal.Key, signal.Value, signal.Kind == Kind.StandIn);
                    break;
                case Kind.Touch:
                case Kind.Lift:
                    changed.Add((Key.Finger, signal.Finger));
                    Input.Feel(signal.Finger, signal.Kind == Kind.Touch ? signal.At : null);
                    break;
                case Kind.Point:
                    Input.Point(signal.At);
                    break;
                default:
                    Input.Write((char)signal.Value);
                    break;
            }
        }
    }

    public static void Reset() => waiting.Clear();

    static bool Fits(Signal signal) => signal.Kind switch
    {
        // Notches add up.
        Kind.Key when signal.Key is Key.WheelUp or Key.WheelDown => true,
        // Enter means the control to which the arrow before it has led, and the text with its last letter.
        Kind.Key when Navigation.Submits(signal.Key) && (Input.Typed.Count > 0 || changed.Exists(static change => Input.Pressed(change.Item1))) => false,
        Kind.Key or Kind.StandIn => !changed.Contains((signal.Key, 0)),
        Kind.Touch or Kind.Lift => !changed.Contains((Key.Finger, signal.Finger)),
        Kind.Point => !changed.Exists(change => change.Item1 is Key.MouseLeft or Key.MouseRight or Key.MouseMiddle),
        _ => true,
    };
}
