namespace Tarnwick;

/// <summary>
/// A whole number that stays between two bounds, however any of the three is written; the lower bound is the stronger.
/// </summary>
public class ClampedInt
{
    [GameSave] public readonly IntWrapper data = new();
    [GameSave] public readonly IntWrapper min = new();
    [GameSave] public readonly IntWrapper max = new();

    /// <summary>A bound has moved the value: from where, and to where. The value's own listeners aren't told.</summary>
    public EventList<int, int> onCut { get; } = new();

    public ClampedInt()
    {
        data.onPreValueChanged.Add((_, _) => Clamp());
        min.onPreValueChanged.Add((_, _) => Cut());
        max.onPreValueChanged.Add((_, _) => Cut());
    }

    void Cut()
    {
        var old = data.baseValue;
        Clamp();
        if (data.baseValue != old)
            onCut.Raise(old, data.baseValue);
    }

    void Clamp()
    {
        // While a level starts or loads, the three arrive in any order.
        if (!InitialisationManager.initialising)
            data.baseValue = Math.Max(min.Value, Math.Min(data.baseValue, max.Value));
    }
}
