/// <summary>Gives the label beside it another term for each kind of device.</summary>
public sealed class InputLocalise : Component
{
    /// <summary>The first that fits counts; with none the label stays as it is.</summary>
    public List<InputLocaliseConfig> inputText = [];

    protected override void OnCreate()
    {
        Input.WhenDeviceChanged.Add(OnChangedInputType);
        OnChangedInputType(Input.LastDevice);
    }

    protected override void OnDestroy() => Input.WhenDeviceChanged.Remove(OnChangedInputType);

    void OnChangedInputType(Device type)
    {
        if (inputText.Find(entry => entry.type == type) is { } entry && Get<Localize>().OrNone() is { } loc)
            loc.Term = entry.term;
    }
}
