namespace Tarnwick;

/// <summary>
/// A value that tells of every write, also of one that changes nothing. Listeners get the old and the new value.
/// </summary>
public class DataWrapper<T>
{
    /// <summary>The value that content sets; writing it here tells nobody.</summary>
    public T? baseValue;

    /// <summary>Hears of a write first and may still correct <see cref="baseValue"/>.</summary>
    public EventList<T, T> onPreValueChanged { get; } = new();
    public EventList<T, T> onValueChanged { get; } = new();

    /// <summary>Makes of the kept value what others see.</summary>
    public Func<T, T>? onGetValue;

    public T Value
    {
        get => onGetValue is null ? baseValue! : onGetValue(baseValue!);
        set
        {
            var old = baseValue!;
            baseValue = value;
            OnChange(old);
        }
    }

    /// <summary>A load writes here and tells nobody: what it brings back has happened long ago.</summary>
    [GameSave] public T SaveValue { get => baseValue!; set => baseValue = value; }

    public void OnChange(T _old)
    {
        onPreValueChanged.Raise(_old, Value);
        onValueChanged.Raise(_old, Value);
    }

    /// <summary>Tells the present value again, as when <see cref="onGetValue"/> makes something else of it now.</summary>
    public void Update() => OnChange(Value);
}

public class IntWrapper : DataWrapper<int>
{
    public IntWrapper() { }
    public IntWrapper(int _startValue) => baseValue = _startValue;

    public void Add(int _increase) => Value = baseValue + _increase;
    public void Subtract(int _decrease) => Value = baseValue - _decrease;
}

public class FloatWrapper : DataWrapper<float>
{
    public FloatWrapper() { }
    public FloatWrapper(float _startValue) => baseValue = _startValue;

    public void Add(float _increase) => Value = baseValue + _increase;
    public void Subtract(float _decrease) => Value = baseValue - _decrease;
}

public class BoolWrapper : DataWrapper<bool>
{
    public BoolWrapper() { }
    public BoolWrapper(bool _startValue) => baseValue = _startValue;
}
