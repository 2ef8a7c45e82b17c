using Brisko.Widget;

/// <summary>Sets off the next trigger of a lesson's chain when the player has done what a step asks.</summary>
public abstract class TutorialChainAction : Component
{
    Trigger? nextTrigger;

    protected Listening On { get; } = new();

    protected override void OnDestroy() => On.End();

    /// <summary>Lets the next deed of the player set off this trigger. What it waited for until now is forgotten.</summary>
    /// <param name="next">The object that carries the trigger.</param>
    protected void Await(SceneObject? next)
    {
        On.End();
        nextTrigger = next.OrNone()?.Get<Trigger>();
    }

    protected void AwaitClick(Button button, SceneObject? next)
    {
        Await(next);
        On.Add(button.OnClick, SetOffNext);
    }

    protected void AwaitScreen(WidgetName screen, SceneObject? next, Action? then = null)
    {
        var screens = WidgetManager.Instance!;
        Await(next);
        On.Add(screens.OnWidgetPushEvent, pushed =>
        {
            if (pushed.Id != screen)
                return;
            LeaveAndSetOffNext();
            then?.Invoke();
        });
    }

    protected void SetOffNext() => nextTrigger.OrNone()?.SetOffTrigger();

    /// <summary>
    /// Stops waiting before it sets off the next trigger: the trigger's list may have it wait for something else.
    /// </summary>
    protected void LeaveAndSetOffNext()
    {
        On.End();
        SetOffNext();
    }

    protected static void ShowGlowImage(SceneObject button, bool on)
    {
        button.Above<ButtonUIContainer>(inactive: true).OrNone()?.glowImage.OrNone()?.SetActive(on);
        if (on)
            FirstChoice.LeadTo(button);
    }
}
