/// <summary>Where keys and controller begin on a screen. Of several screens, the topmost has them.</summary>
public sealed class FirstChoice : Component
{
    /// <summary>The topmost last. On one canvas that is the latest.</summary>
    static readonly List<FirstChoice> open = [];

    /// <summary>The control; else the first one below this object that can be used, and leads on.</summary>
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

    /// <summary>
    /// Something that a lesson points at now gets the keys. Until the player can have read of it they are nowhere: who presses Enter
    /// once too often would else buy what he hasn't asked for.
    /// </summary>
    /// <param name="sign">The control, or something on it.</param>
    public static void LeadTo(SceneObject sign)
    {
        if (sign.Above<Control>().OrNone() is not { } control || control.Above<FirstChoice>().OrNone() is not { } screen)
            return;
        screen.last = control;
        if (open.LastOrDefault() != screen || !PlayerBindings.IsKeyed)
            return;
        Interface.Select(null);
        screen.Take(isNew: true);
    }

    protected override void OnEnable()
    {
        Input.WhenDeviceChanged.Add(Follow);
        // A prompt, or the battle's end, may come while the menu lies over it.
        open.Insert(open.FindLastIndex(other => other.Height <= Height) + 1, this);
        foreach (var covered in open.SkipLast(1))
            covered.group.OrNone()?.Interactable = false;
        if (open[^1] == this)
            Interface.Select(null);
        Follow(Input.LastDevice);
    }

    protected override void OnDisable()
    {
        open.Remove(this);
        Input.WhenDeviceChanged.Remove(Follow);
        last = null;
        open.LastOrDefault().OrNone()?.Take();
    }

    /// <summary>What is chosen can go away, as the button of a hint does: the keys then find another.</summary>
    protected override void OnStep()
    {
        if (open[^1] != this)
            return;
        if (Interface.Selected.OrNone() is { } chosen)
            // What stands in the room belongs to the screen that leaves it in sight.
            last = (chosen.Above<FirstChoice>().OrNone() ?? this) == this ? chosen.Get<Control>() : last;
        else if (PlayerBindings.IsKeyed && choosing is not { IsDone: false })
            Take();
    }

    void Follow(Device _)
    {
        if (open[^1] == this)
            Take();
    }

    /// <param name="isNew">The player has yet to read what it is about.</param>
    void Take(bool isNew = false)
    {
        group.OrNone()?.Interactable = true;
        choosing?.Stop();
        if (PlayerBindings.IsKeyed)
            choosing = Run(Choose(isNew));
    }

    /// <summary>
    /// A frame later: the screen is complete then, and the press that brought the keys in is over. A question locks its answers for
    /// longer.
    /// </summary>
    IEnumerator Choose(bool isNew)
    {
        if (isNew)
            yield return Question.Read();
        Control? choice;
        do
        {
            yield return null;
            choice = Best;
        }
        while (!choice.Alive());
        if (open.LastOrDefault() == this && !IsWriting)
            choice.Select();
    }

    /// <summary>
    /// What the player did may have locked what he did it with. He stays there: the next Enter was meant for nothing else.
    /// </summary>
    Control? Best
    {
        get
        {
            var (known, below) = (new[] { last, control }.Living().FindAll(choice => choice.IsAtHand), AllBelow<Control>().FindAll(CanTake));
            return known.Find(choice => choice == last || CanTake(choice)).OrNone() ?? below.Find(LeadsOn).OrNone()
                ?? known.FirstOrDefault().OrNone() ?? below.FirstOrDefault();
        }
    }

    static bool CanTake(Control choice) => choice.IsUsable && choice.Reachable;

    /// <summary>It neither closes the screen nor costs the player anything.</summary>
    static bool LeadsOn(Control choice) => !choice.LeadsOut && !choice.Above<Question>().Alive();
}
