namespace Tarnwick;

/// <summary>
/// A value that tells of every write, also of one that changes nothing. Listeners get the old and the new value.
/// </summary>
public class DataWrapper<T>
{
    /// <summary>The value that content sets; writing it here tells nobody.</summary>
    public T? baseValue;

    /// <summary>Hears of a write first and may still correct <see cref="baseValue"/>.</summary>
    public Action<T, T>? onPreValueChanged;
    public Action<T, T>? onValueChanged;

    public T Value
    {
        get => baseValue!;
        set
        {
            var old = baseValue!;
            baseValue = value;
            onPreValueChanged?.Invoke(old, baseValue);
            onValueChanged?.Invoke(old, baseValue);
        }
    }

    /// <summary>A load writes here, so it is told like any other change.</summary>
    [GameSave] protected T SaveValue { get => Value; set => Value = value; }
}

public class IntWrapper : DataWrapper<int>
{
    public IntWrapper() { }
    public IntWrapper(int _startValue) => baseValue = _startValue;

    public void Add(int _increase) => Value += _increase;
    public void Subtract(int _decrease) => Value -= _decrease;
}

public class FloatWrapper : DataWrapper<float>
{
    public FloatWrapper() { }
    public FloatWrapper(float _startValue) => baseValue = _startValue;
}

public class BoolWrapper : DataWrapper<bool>
{
    public BoolWrapper() { }
    public BoolWrapper(bool _startValue) => baseValue = _startValue;
}
