using Brisko.Widget;

/// <summary>The tabs of a screen: one page at a time, and the words of its tab in white.</summary>
public sealed class TabSwitch
{
    TabUI? prevUI;

    /// <summary>The page shown last; none before the first.</summary>
    public Widget? prev { get; private set; }

    /// <summary>Shows a tab's page when the tab changes: the tab that goes off does nothing.</summary>
    public void Show(Toggle tab, Widget page)
    {
        if (!tab.IsOn)
            return;
        prev.OrNone()?.Hide(true, false, true);
        Mark(tab);
        (prev = page).Show(true);
    }

    public void Mark(Toggle tab)
    {
        prevUI.OrNone()?.text.OrNone()?.Colour = Colour.Black;
        prevUI = tab.Get<TabUI>();
        prevUI.OrNone()?.text.OrNone()?.Colour = Colour.White;
    }
}
