namespace Tarnwick;

/// <summary>
/// A whole number that stays between two bounds, however any of the three is written; the lower bound is the stronger.
/// </summary>
public class ClampedInt
{
    [GameSave] public readonly IntWrapper data = new();
    [GameSave] public readonly IntWrapper min = new();
    [GameSave] public readonly IntWrapper max = new();

    public ClampedInt()
    {
        data.onPreValueChanged.Add(ClampValue);
        min.onPreValueChanged.Add(ClampValue);
        max.onPreValueChanged.Add(ClampValue);
    }

    void ClampValue(int _old, int _new)
    {
        // While a level starts or loads, the three arrive in any order.
        if (!InitialisationManager.initialising)
            data.baseValue = Math.Max(min.Value, Math.Min(data.baseValue, max.Value));
    }
}
