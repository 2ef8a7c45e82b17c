/// <summary>Gives a controller something to begin with.</summary>
public sealed class DefaultSelectedUI : Component
{
    const float delay = 0.01f;

    /// <summary>It selects whenever it is shown.</summary>
    public bool triggerOnEnable;

    /// <summary>It selects when the player takes up another device.</summary>
    public bool triggerOnInputChange = true;

    /// <summary>Mouse and keyboard are left alone.</summary>
    public bool onlyUseWithController = true;

    /// <summary>The first that is shown is taken.</summary>
    public List<Control> defaultSelectedObjects = [];

    protected override void OnEnable()
    {
        if (triggerOnEnable)
            SetDefaultSelection();
        if (triggerOnInputChange)
            Input.WhenDeviceChanged.Add(Follow);
    }

    protected override void OnDisable() => Input.WhenDeviceChanged.Remove(Follow);

    public void SetDefaultSelection() => Follow(Input.LastDevice);
    public void SetDefaultSelection(Control control) => Run(Select(Input.LastDevice, control));

    void Follow(Device type) => Run(Select(type, null));

    IEnumerator Select(Device type, Control? control)
    {
        if (onlyUseWithController && type != Device.Controller)
            yield break;
        yield return Wait.RealSeconds(delay);
        if (onlyUseWithController)
            TarnwickCursor.DisplayControllerCursor(false);
        (control.OrNone() ?? defaultSelectedObjects.Living().Find(first => first.Object.Active)).OrNone()?.Select();
    }
}
