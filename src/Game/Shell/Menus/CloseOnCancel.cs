/// <summary>Lets the key that leads back press a page's button for it.</summary>
public sealed class CloseOnCancel : WayBack
{
    /// <summary>The page's way back.</summary>
    public Button? button;

    protected override void GoBack() => button.OrNone()?.Click();
}
