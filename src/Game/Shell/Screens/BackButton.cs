namespace Brisko.Widget;

/// <summary>Escape closes the top screen, then the note below the screens, and at last asks whether to quit.</summary>
public sealed class BackButton : WayBack
{
    /// <summary>Puts that note away.</summary>
    public Button? closeNote;

    protected override bool IsGround => true;
    protected override bool WantsKey => IsBackPressed;

    protected override void GoBack()
    {
        if (WidgetManager.Instance.OrNone() is not { IsPushing: false } screens)
            return;
        if (screens.TotalCount > 0)
            screens.GetWidget(screens.ActiveWidgetId)!.Back();
        else if (closeNote.OrNone() is { Object.Active: true } button)
            button.Click();
        else
            screens.Push(WidgetName.QUIT, isPlayHideTween: false, lastActive: true, firstChild: true);
    }
}

/// <summary>Opens and closes the inventory in a battle.</summary>
public sealed class InGameInventory : Component
{
    Widget? inventoryWidget;
    Toggle? lastToggle;

    public bool loadingInventory { get; private set; }

    public void ShowInventory(Toggle refToggle) => Follow(lastToggle = refToggle).Forget();

    public void Close() => lastToggle.OrNone()?.IsOn = false;

    /// <summary>Closes the inventory: its button goes with the player's turn.</summary>
    protected override void OnDisable()
    {
        if (inventoryWidget.Alive())
            Close();
    }

    async Task Follow(Toggle toggle)
    {
        // The load that is under way will look at the toggle when it ends.
        if (loadingInventory)
            return;
        try
        {
            loadingInventory = true;
            if (!inventoryWidget.Alive())
                inventoryWidget = await WidgetManager.Instance!.PushAsync(WidgetName.INGAME_INVENTORY);
        }
        finally
        {
            loadingInventory = false;
        }
        if (!toggle.IsOn)
        {
            inventoryWidget.Hide(true, false, true);
            return;
        }
        inventoryWidget.Show(true);
    }
}
