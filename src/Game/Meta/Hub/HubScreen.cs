using Brisko.Widget;

/// <summary>A screen of the hub: once hidden, it takes no clicks.</summary>
public abstract class HubScreen : Widget
{
    /// <summary>For its back button.</summary>
    public virtual void HideWidget() => WidgetManager.Instance.OrNone()?.Pop(Id);

    public override void Back() => HideWidget();

    public override void Hide(bool IsPlayTween, bool setActive, bool disableCanvas) => base.Hide(IsPlayTween, setActive, true);
}

static class PlayerData
{
    /// <summary>Now, or when the player's data has come; never, if the component goes first.</summary>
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
