/// <summary>A cover that takes all clicks while it is on.</summary>
public sealed class ButtonBlocker : Component
{
    /// <summary>It fills the screen.</summary>
    public Picture? imageBlocker;

    /// <summary>The cover that started last.</summary>
    public static ButtonBlocker? Instance { get; private set; }

    protected override void OnFirstStep() => Instance = this;

    public void EnableImageBlocker(bool blocks) => imageBlocker.OrNone()?.enabled = blocks;
}

/// <summary>Lets a template reach the scene's <see cref="ButtonBlocker"/>.</summary>
public sealed class ButtonBlockerWidget : Component
{
    public void EnableImageBlocker(bool blocks) => ButtonBlocker.Instance.OrNone()?.EnableImageBlocker(blocks);
}

/// <summary>A page that tells when it is entered and left.</summary>
public sealed class GameplayMenu : Component
{
    public readonly EventList onEnter = new(), onQuit = new();

    public void EnterMenu()
    {
        Object.SetActive(true);
        onEnter.Raise();
    }

    public void ExitMenu()
    {
        Object.SetActive(false);
        onQuit.Raise();
    }
}

/// <summary>Does one of two things at each click, in turn.</summary>
public sealed class ToggleButton : Component, IClickListener
{
    public readonly EventList onButtonStateOff = new(), onButtonStateOn = new();

    public bool isOn { get; private set; }

    public void OnPointerClick() => ((isOn = !isOn) ? onButtonStateOn : onButtonStateOff).Raise();
}

/// <summary>Tells of a change of the toggle below it a moment later, when its other listeners are done.</summary>
public sealed class OnOptionUIToggle : Component
{
    const float delay = 0.05f;

    public readonly EventList onToggle = new();

    Toggle? tog;

    protected override void OnFirstStep() => (tog = Below<Toggle>()).OrNone()?.OnChange.Add(DoToggle);
    protected override void OnDestroy() => tog.OrNone()?.OnChange.Remove(DoToggle);

    public void DoToggle(bool _)
    {
        if (Object.Active)
            Run(RaiseSoon());
    }

    IEnumerator RaiseSoon()
    {
        yield return Wait.RealSeconds(delay);
        onToggle.Raise();
    }
}

/// <summary>A list that was left open is closed when its page comes back.</summary>
public sealed class CloseDropdownOnEnable : Component
{
    protected override void OnEnable() => CloseDropdown();

    public void CloseDropdown() => Get<Dropdown>().OrNone()?.Hide();
}
