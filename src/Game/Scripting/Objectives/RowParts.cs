public enum CheckboxOption { None, Complete, Fail }

/// <summary>The box of an objective's row.</summary>
public sealed class CheckboxUI : Component
{
    /// <summary>The box's marks for what is done, and for what has failed.</summary>
    public SceneObject tick = null!, cross = null!;

    /// <summary>Raised when it gets a mark, and when it loses that.</summary>
    public readonly EventList onTicked = new(), onCrossed = new(), onCleared = new();

    CheckboxOption mode;

    public void SetMode(CheckboxOption next)
    {
        tick.SetActive(next == CheckboxOption.Complete);
        cross.SetActive(next == CheckboxOption.Fail);
        if (next == mode)
            return;
        mode = next;
        (mode switch { CheckboxOption.Complete => onTicked, CheckboxOption.Fail => onCrossed, _ => onCleared }).Raise();
    }
}

/// <summary>Shows for a moment which way a row's counter has gone.</summary>
public sealed class CounterArrowsUI : Component
{
    const float activeTime = 2;

    /// <summary>The arrows for a counter that has risen, and for one that has fallen.</summary>
    public SceneObject counterUp = null!, counterDown = null!;

    protected override void OnEnable() => ResetArrows();
    protected override void OnDisable() => ResetArrows();

    public void DoUp() => Show(counterUp);
    public void DoDown() => Show(counterDown);

    public void ResetArrows()
    {
        counterUp.OrNone()?.SetActive(false);
        counterDown.OrNone()?.SetActive(false);
    }

    void Show(SceneObject arrow)
    {
        arrow.SetActive(true);
        After(activeTime, ResetArrows);
    }
}

/// <summary>The hint line of a main objective's row.</summary>
public sealed class HintUI : Component
{
    /// <summary>Shows the hint.</summary>
    public Label hintText = null!;

    string offered = "";

    public string HintText { get => hintText.Text; set => hintText.Text = value; }

    /// <summary>
    /// Writes a hint. Only a new text changes the line: what the level itself has shown or taken away since stays so.
    /// </summary>
    public void Offer(string text)
    {
        if (text == offered)
            return;
        HintText = offered = text;
        Object.SetActive(text != "");
    }
}
