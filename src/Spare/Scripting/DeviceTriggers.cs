/// <summary>Looks at the player's devices in every frame.</summary>
public abstract class DeviceTrigger : Trigger
{
    /// <summary>It also looks while the battle is paused.</summary>
    public bool allowTriggerDuringPause;

    protected abstract void Look();

    protected sealed override void OnStep()
    {
        if (!IsSpent && (allowTriggerDuringPause || TimeManager.Instance.OrNone() is not { paused: true }))
            Look();
    }
}

/// <summary>Goes off for keys, and for the player's actions by name.</summary>
public sealed class InputTrigger : DeviceTrigger
{
    public enum KeyUpDown { OnDown, OnUp, Pressed, Released }

    const float slightestPush = 0.01f;

    /// <summary>The keys that count.</summary>
    public List<Key> buttons = [];

    /// <summary>The player's actions that count; an unknown name hides those after it.</summary>
    public List<string> playerActions = [];

    /// <summary>OnDown and OnUp are moments; Pressed and Released hold for as long as the key stays so.</summary>
    public KeyUpDown keyUpDown;

    protected override void Look()
    {
        if (PlayerBindings.Instance.OrNone()?.playerActions is { } known)
            foreach (var name in playerActions)
            {
                if (!known.Has(name))
                    break;
                var action = known[name];
                SetOffFor(action.Pressed || action.Value > slightestPush, action.Released, action.Held);
            }
        foreach (var key in buttons)
            SetOffFor(Input.Pressed(key), Input.Released(key), Input.Held(key));
    }

    void SetOffFor(bool wentDown, bool wentUp, bool isHeld)
    {
        var counts = keyUpDown switch
        {
            KeyUpDown.OnDown => wentDown,
            KeyUpDown.OnUp => wentUp,
            KeyUpDown.Pressed => isHeld,
            _ => !isHeld,
        };
        if (counts)
            SetOffTrigger();
    }
}

/// <summary>Goes off when an axis, such as the mouse's wheel, passes a comparison.</summary>
public sealed class AxisTrigger : DeviceTrigger
{
    public enum Logic { Equals, NotEquals, LessThan, GreaterThan }

    /// <summary>The axes by name; an unknown one reads 0.</summary>
    public List<string> axes = ["Mouse ScrollWheel"];

    /// <summary>How the axes are compared with the value.</summary>
    public Logic logic = Logic.NotEquals;

    /// <summary>The value with which the axes are compared.</summary>
    public float logicValue;

    public bool IsValueValid(float value) => logic switch
    {
        Logic.Equals => Maths.Nearly(value, logicValue),
        Logic.NotEquals => !Maths.Nearly(value, logicValue),
        Logic.LessThan => value < logicValue,
        _ => value > logicValue,
    };

    protected override void Look()
    {
        foreach (var axis in axes)
            if (IsValueValid(Input.Axis(axis)))
            {
                SetOffTrigger();
                return;
            }
    }
}
