using Brisko.Widget;

/// <summary>
/// A screen of the hub. It refills in <see cref="Widget.UpdateWidget"/> whenever it is shown, also after each popup or
/// overlay, and takes no clicks once it is hidden.
/// </summary>
public abstract class HubScreen : Widget
{
    /// <summary>Closes the screen, for its button and for Escape.</summary>
    public virtual void HideWidget() => WidgetManager.Instance.OrNone()?.Pop(Id);

    public override void Back() => HideWidget();

    public override void Show(bool IsPlayTween)
    {
        // One that stayed in sight below a popup doesn't come in again.
        base.Show(IsPlayTween && !IsActive);
        UpdateWidget();
    }

    public override void Hide(bool IsPlayTween, bool setActive, bool disableCanvas) => base.Hide(IsPlayTween, setActive, true);

    /// <summary>Closes a screen for which parts of the hub have made way, and brings them back.</summary>
    protected void ReturnToHub()
    {
        WidgetManager.Instance.OrNone()?.Pop(Id);
        MainUIHandler.Instance.OrNone()?.ShowHub();
    }
}

/// <summary>The logic and the data of a screen; the view holds its elements. Made once, so that it listens once.</summary>
public abstract class BaseController<TView>(TView view) where TView : Widget
{
    protected TView View => view;

    /// <summary>Writes the data into the view.</summary>
    public virtual void Update() { }
}

static class PlayerData
{
    /// <summary>Runs something now, or when the player's data has come; never, if the component goes first.</summary>
    public static void WhenPlayerIsKnown(this Component who, Action then)
    {
        if (PlayerState.Instance.IsInitialized)
            then();
        else
            who.Run(Later());

        IEnumerator Later()
        {
            yield return Wait.Until(() => PlayerState.Instance.IsInitialized);
            then();
        }
    }
}
