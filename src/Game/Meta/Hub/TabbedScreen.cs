/// <summary>A screen of pages. It opens on its first tab, and later where it was left.</summary>
public abstract class TabbedScreen : HubScreen
{
    /// <summary>The tab that opens first.</summary>
    public Toggle defaultToggle = null!;

    protected TabSwitch Tabs { get; } = new();

    public override void UpdateWidget()
    {
        if (Tabs.prev.Alive())
            Tabs.prev.Show(true);
        else
        {
            // Only a change is told, and it may be on already.
            defaultToggle.IsOn = false;
            defaultToggle.IsOn = true;
        }
    }
}
