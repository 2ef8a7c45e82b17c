namespace Engine;

/// <summary>A switch that stays as it was left.</summary>
public sealed class Toggle : Control, IClickListener, ISubmitListener
{
    /// <summary>Hears when it goes on or off.</summary>
    public readonly EventList<bool> OnChange = new();

    /// <summary>Seen only while it is on.</summary>
    public Graphic? Mark;

    /// <summary>The group that it belongs to, of which one toggle at most is on.</summary>
    public ToggleGroup? Group;

    /// <summary>Heard at each click.</summary>
    public SoundEvent Sound;

    /// <summary>How it stands at first.</summary>
    [Data] bool isOn;

    /// <summary>
    /// Setting it tells the listeners, whoever sets it. In a group, the old one's listeners hear first that it is off. Code may
    /// switch off the last one, too.
    /// </summary>
    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value)
                return;
            isOn = value;
            if (value && Group.Alive())
                Group.LeaveOnly(this);
            ShowMark();
            OnChange.Raise(value);
        }
    }

    public void OnPointerClick() => Click();
    public void OnSubmit() => Click();

    protected internal override void OnCreate()
    {
        base.OnCreate();
        ShowMark();
    }

    void Click()
    {
        if (!IsUsable || isOn && Group.Alive() && !Group.AllowNone)
            return;
        Sound.Post(Object);
        IsOn = !isOn;
    }

    void ShowMark()
    {
        if (Mark.Alive())
            Mark.enabled = isOn;
    }
}
