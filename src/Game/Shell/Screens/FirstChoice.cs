/// <summary>Where keys and controller begin on a screen. Of several screens, the topmost has them.</summary>
public sealed class FirstChoice : Component
{
    /// <summary>The topmost last. On one canvas that is the latest.</summary>
    static readonly List<FirstChoice> open = [];

    /// <summary>The control; else the first one below this object that can be used, and leads on.</summary>
    public Control? control;

    /// <summary>Locked while another screen lies over this one.</summary>
    public CanvasGroup? group;

    /// <summary>Real seconds for which Enter chooses nothing here, unless the player has stepped to it: he is still reading.</summary>
    public float secondsToRead = Interface.Noticing;

    /// <summary>What the player chose last.</summary>
    Control? last;

    /// <summary>Where that was on the screen: what he did there may have put something else in its place.</summary>
    Vector2? place;

    Routine? choosing;

    /// <summary>The screen that has the keys.</summary>
    public static FirstChoice? Top => open.LastOrDefault();

    /// <summary>A screen has the keys: none of them means what lies behind it.</summary>
    public static bool IsAnyOpen => open.Count > 0;

    int Height => Above<Canvas>().OrNone()?.Order ?? 0;

    /// <summary>A field that the mouse has clicked keeps the keyboard.</summary>
    static bool IsWriting => Input.LastDevice == Device.Keyboard && Interface.Selected.OrNone()?.Get<InputField>().Alive() == true;

    /// <summary>Something that a lesson points at now gets the keys.</summary>
    /// <param name="sign">The control, or something on it.</param>
    public static void LeadTo(SceneObject sign)
    {
        if (sign.Above<Control>().OrNone() is not { } control || control.Above<FirstChoice>().OrNone() is not { } screen)
            return;
        (screen.last, screen.place) = (control, null);
        if (Top != screen || !PlayerBindings.IsKeyed)
            return;
        Interface.Surprise();
        screen.Take();
    }

    protected override void OnEnable()
    {
        Input.WhenDeviceChanged.Add(Follow);
        // A prompt, or the battle's end, may come while the menu lies over it.
        open.Insert(open.FindLastIndex(other => other.Height <= Height) + 1, this);
        foreach (var covered in open.SkipLast(1))
            covered.group.OrNone()?.Interactable = false;
        if (Top == this)
            Interface.Surprise(secondsToRead);
        Follow(Input.LastDevice);
    }

    /// <summary>Who has closed it begins anew. What went with it under another screen, he finds as it was.</summary>
    protected override void OnDisable()
    {
        if (Top == this)
            (last, place) = (null, null);
        open.Remove(this);
        Input.WhenDeviceChanged.Remove(Follow);
        Top.OrNone()?.Take();
    }

    /// <summary>What is chosen can go away, as the button of a hint does: the keys then find another.</summary>
    protected override void OnStep()
    {
        if (Top != this)
            return;
        if (Interface.Selected.OrNone()?.Get<Control>().OrNone() is { } chosen)
        {
            // What stands in the room belongs to the screen that leaves it in sight.
            if ((chosen.Above<FirstChoice>().OrNone() ?? this) == this)
                (last, place) = (chosen, chosen.Rect.Pixel);
        }
        else if (PlayerBindings.IsKeyed && choosing is not { IsDone: false })
            Take();
    }

    void Follow(Device _)
    {
        if (Top == this)
            Take();
    }

    void Take()
    {
        group.OrNone()?.Interactable = true;
        choosing?.Stop();
        if (PlayerBindings.IsKeyed)
            choosing = Run(Choose());
    }

    /// <summary>A frame later: the screen is complete then, and the press that brought the keys in is over.</summary>
    IEnumerator Choose()
    {
        Control? choice;
        do
        {
            yield return null;
            choice = Best;
        }
        while (!choice.Alive());
        if (Top == this && !IsWriting)
            choice.Select();
    }

    /// <summary>
    /// Who has been here stands where he was, or next to it. What he did may have locked what he did it with: the next Enter was
    /// meant for nothing else.
    /// </summary>
    Control? Best
    {
        get
        {
            var (known, below) = (new[] { last, control }.Living().FindAll(choice => choice.IsAtHand), AllBelow<Control>().FindAll(CanTake));
            var onward = below.FindAll(LeadsOn);
            return (place is { } stood ? known.Union(onward).MinBy(choice => Vector2.Distance(choice.Rect.Pixel, stood)) : known.Find(CanTake)).OrNone()
                ?? onward.FirstOrDefault().OrNone() ?? known.FirstOrDefault().OrNone() ?? below.FirstOrDefault();
        }
    }

    static bool CanTake(Control choice) => choice.IsUsable && choice.Reachable;

    /// <summary>It neither closes the screen nor costs the player anything.</summary>
    static bool LeadsOn(Control choice) => !choice.LeadsOut && !choice.Above<Question>().Alive();
}
