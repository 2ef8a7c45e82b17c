/// <summary>Where keys and controller begin on a screen. Of several screens, the topmost has them.</summary>
public sealed class FirstChoice : Component
{
    /// <summary>The topmost last. On one canvas that is the latest.</summary>
    static readonly List<FirstChoice> open = [];

    /// <summary>The control; else the first one below this object that can be used.</summary>
    public Control? control;

    /// <summary>Locked while another screen lies over this one.</summary>
    public CanvasGroup? group;

    /// <summary>Where the player was, when another screen came over this one.</summary>
    Control? last;

    Routine? choosing;

    /// <summary>A screen has the keys: none of them means what lies behind it.</summary>
    public static bool IsAnyOpen => open.Count > 0;

    int Height => Above<Canvas>().OrNone()?.Order ?? 0;

    /// <summary>A field that the mouse has clicked keeps the keyboard.</summary>
    static bool IsWriting => Input.LastDevice == Device.Keyboard && Interface.Selected.OrNone()?.Get<InputField>().Alive() == true;

    protected override void OnEnable()
    {
        Input.WhenDeviceChanged.Add(Follow);
        // A prompt, or the battle's end, may come while the menu lies over it.
        open.Insert(open.FindLastIndex(other => other.Height <= Height) + 1, this);
        foreach (var covered in open.SkipLast(1))
            covered.group.OrNone()?.Interactable = false;
        Follow(Input.LastDevice);
    }

    protected override void OnDisable()
    {
        open.Remove(this);
        Input.WhenDeviceChanged.Remove(Follow);
        last = null;
        open.LastOrDefault().OrNone()?.Take();
    }

    /// <summary>What is chosen can go away, as the button of a hint does: the next key finds another.</summary>
    protected override void OnStep()
    {
        if (open[^1] != this)
            return;
        if (Interface.Selected.OrNone() is { } chosen)
            last = chosen.Above<FirstChoice>() == this ? chosen.Get<Control>() : last;
        else if (PlayerBindings.IsKeyed && Binding.Pressed() != null)
            Take();
    }

    void Follow(Device _)
    {
        if (open[^1] == this)
            Take();
    }

    void Take()
    {
        group.OrNone()?.Interactable = true;
        choosing?.Stop();
        if (PlayerBindings.IsKeyed)
            choosing = Run(Choose());
    }

    /// <summary>
    /// A frame later: the screen is complete then, and the press that brought the keys in is over. A question locks its answers for
    /// longer.
    /// </summary>
    IEnumerator Choose()
    {
        Control? choice;
        do
        {
            yield return null;
            choice = new[] { last, control }.Living().Find(CanTake).OrNone() ?? AllBelow<Control>().Find(CanTake);
        }
        while (!choice.Alive());
        if (open.LastOrDefault() == this && !IsWriting)
            choice.Select();
    }

    static bool CanTake(Control choice) => choice.IsUsable && choice.Reachable;
}
