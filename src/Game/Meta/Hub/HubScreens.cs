using Brisko.Widget;
using UI.General;

/// <summary>The options: one panel at a time.</summary>
public sealed class OptionView : HubScreen
{
    const float quick = 0.2f, slow = 0.5f;

    /// <summary>Holds all panels.</summary>
    public SceneObject? panelGroup;

    /// <summary>Those that have a tab's operation of their own.</summary>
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
    public override void HideWidget() => WidgetManager.Instance.OrNone()?.OnPop?.Invoke(Id);

    /// <summary>Only the answer ends it.</summary>
    public override void Back() { }

    public override void Show(bool IsPlayTween)
    {
        base.Show(IsPlayTween);
        (Transform as RectTransform).OrNone()?.Fill();
    }
}

/// <summary>A short message over any screen.</summary>
public sealed class FeedbackView : HubScreen
{
    const float notificationTime = 2;

    /// <summary>Shows the message.</summary>
    public Label feedbackText = null!;

    /// <summary>Closes it.</summary>
    public Button? okBtn;

    bool canClose = true;

    /// <param name="isNotification">It closes by itself.</param>
    public void ShowMessage(string text, bool isNotification = false)
    {
        Write(text, canClose: true);
        if (isNotification)
            Run(CloseLater());
    }

    /// <summary>Stays until whoever showed it takes it away.</summary>
    public void ShowErrorPopup(string text) => Write(text, canClose: false);

    public override void Back()
    {
        if (canClose)
            HideWidget();
    }

    public override void Hide(bool IsPlayTween, bool setActive, bool disableCanvas)
    {
        StopRoutines();
        base.Hide(IsPlayTween, setActive, disableCanvas);
    }

    void Write(string text, bool canClose)
    {
        (feedbackText.Text, this.canClose) = (text, canClose);
        okBtn.OrNone()?.Object.SetActive(canClose);
    }

    IEnumerator CloseLater()
    {
        yield return Wait.Seconds(notificationTime);
        HideWidget();
    }
}
