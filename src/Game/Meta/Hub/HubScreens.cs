using Brisko.Widget;
using UI.General;

/// <summary>The options: one panel at a time.</summary>
public sealed class OptionView : HubScreen
{
    const float quick = 0.2f, slow = 0.5f;

    /// <summary>Holds all panels.</summary>
    public SceneObject? panelGroup;

    /// <summary>The panels that have a tab's operation of their own.</summary>
    public FadeInOutCanvasGroup? audioPanel, creditsPanel, accountPanel;

    public void ShowAudio() => ShowPanel(audioPanel);
    public void ShowCredits() => ShowPanel(creditsPanel);
    public void ShowAccount() => ShowPanel(accountPanel);

    public void ShowPanel(FadeInOutCanvasGroup? panel)
    {
        HideAllPanels();
        panel.OrNone()?.FadeIn(panel == creditsPanel ? slow : quick, unscaled: true);
        panel.OrNone()?.SetInteractable(true);
    }

    public void HideAllPanels()
    {
        foreach (var panel in (panelGroup.OrNone()?.Children ?? []).Select(child => child.Get<FadeInOutCanvasGroup>()).Living())
        {
            panel.FadeOut(quick, unscaled: true);
            panel.SetInteractable(false);
        }
    }
}

/// <summary>Asks whether the player wants to leave.</summary>
public sealed class QuitView : HubScreen
{
    public void ExitApplication() => Loop.Quit();
}

/// <summary>Lies over everything while the backend is asked.</summary>
public sealed class LoadingView : HubScreen
{
    public override void HideWidget() => WidgetManager.Instance.OrNone()?.OnPop.Raise(Id);

    /// <summary>Does nothing: only the backend's answer ends the wait.</summary>
    public override void Back() { }

    public override void Show(bool IsPlayTween)
    {
        base.Show(IsPlayTween);
        (Transform as RectTransform).OrNone()?.Fill();
    }
}

/// <summary>Closes the screen of the stack that it stands in, the way that screen closes.</summary>
public sealed class CloseButton : Component
{
    public void Close() => Above<Widget>().OrNone()?.Back();
}
