namespace Brisko.Widget;

/// <summary>A screen of the menus, which <see cref="WidgetManager"/> keeps in its stack.</summary>
public class Widget : Component
{
    /// <summary>Which screen it is; only one that stands in the scene needs to be told.</summary>
    public new WidgetName Id;

    /// <summary>It is kept when it is closed.</summary>
    public bool IsPoolOnLoad;

    public readonly EventList OnShow = new(), OnHide = new();

    public bool IsActive { get; set; }
    public Tweens? Tweens { get => field ??= Get<WidgetTween>().OrNone()?.TweenData; set; }

    public CanvasGroup? CanvasGroup
    {
        get
        {
            if (!(field = field.OrNone() ?? Get<CanvasGroup>()).Alive())
                Log.Info($"<color=red>Please attach a canvas group to {Name}</color>");
            return field;
        }
    }

    /// <summary>The last of the tweens that take it away.</summary>
    internal Tween? Leaving { get; private set; }

    /// <summary>Called at every push, before the screen is shown.</summary>
    public virtual void Init() { }

    public virtual void UpdateWidget() { }
    public virtual void DestroyWidget() => Object.Destroy();

    /// <summary>Called when the player presses Escape while the screen is on top.</summary>
    public virtual void Back() => WidgetManager.Instance.OrNone()?.Pop();

    public virtual void Show(bool IsPlayTween)
    {
        var comesAnew = IsPlayTween || Leaving is { IsPlaying: true };
        // The end of its going would switch it off; a coming that nothing replaces must run to its end.
        if (comesAnew)
            Tween.StopAll(Transform);
        Object.SetActive(true);
        OnShow.Raise();
        if (comesAnew)
            Tweens?.PlayShow(Transform);
        SetCanvas(isShown: true);
    }

    public virtual void Hide(bool IsPlayTween, bool setActive, bool disableCanvas)
    {
        Log.Info($"DodisableObject: {setActive}");
        OnHide.Raise();
        Leaving = null;
        if (IsPlayTween && Tweens is not null)
            Leaving = Tweens.PlayHide(Transform, () =>
            {
                Object.SetActive(setActive);
                CanvasGroup.OrNone()?.Alpha = 0;
            });
        else
            Object.SetActive(setActive);
        if (disableCanvas)
            DisableCanvasOnHide();
    }

    public void EnableCanvasGroupInteractable(bool status) => CanvasGroup.OrNone()?.Interactable = status;
    public void DisableCanvasOnHide() => SetCanvas(isShown: false);

    void SetCanvas(bool isShown)
    {
        IsActive = isShown;
        if (CanvasGroup.OrNone() is { } group)
            (group.Alpha, group.Interactable, group.BlocksPointer) = (isShown ? 1 : 0, isShown, isShown);
    }
}
