/// <summary>Where a controller begins on a screen. Of several screens, the one that came last has the controller.</summary>
public sealed class FirstChoice : Component
{
    static readonly List<FirstChoice> open = [];

    /// <summary>The control; else the first one below this object that can be used.</summary>
    public Control? control;

    /// <summary>Locked while another screen lies over this one.</summary>
    public CanvasGroup? group;

    protected override void OnEnable()
    {
        open.LastOrDefault().OrNone()?.group.OrNone()?.Interactable = false;
        open.Add(this);
        Input.WhenDeviceChanged += Follow;
        Take();
    }

    protected override void OnDisable()
    {
        open.Remove(this);
        Input.WhenDeviceChanged -= Follow;
        open.LastOrDefault().OrNone()?.Take();
    }

    void Follow(Device _)
    {
        if (open[^1] == this)
            Take();
    }

    void Take()
    {
        group.OrNone()?.Interactable = true;
        if (PlayerBindings.IsController)
            Run(Select());
    }

    /// <summary>A frame later: the screen is complete then, and the press that brought the controller in is over.</summary>
    IEnumerator Select()
    {
        yield return null;
        if (open.LastOrDefault() == this)
            (control.OrNone() ?? AllBelow<Control>().Find(first => first.IsUsable && first.Reachable)).OrNone()?.Select();
    }
}
