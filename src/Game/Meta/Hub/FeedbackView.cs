/// <summary>A short message over any screen.</summary>
public sealed class FeedbackView : HubScreen
{
    const float notificationTime = 2;

    /// <summary>Shows the message.</summary>
    public Label feedbackText = null!;

    /// <summary>Closes it.</summary>
    public Button? okBtn;

    public FeedbackController controller => field ??= new(this);

    /// <param name="isNotification">It closes by itself.</param>
    public void ShowMessage(string text, bool isNotification = false)
    {
        controller.ShowMessage(text);
        if (isNotification)
            Run(CloseLater());
    }

    /// <summary>Shows a message that stays until whoever showed it takes it away.</summary>
    public void ShowErrorPopup(string text) => controller.ShowErrorPopup(text);

    public override void Back()
    {
        if (controller.CanClose)
            HideWidget();
    }

    public override void Hide(bool IsPlayTween, bool setActive, bool disableCanvas)
    {
        StopRoutines();
        base.Hide(IsPlayTween, setActive, disableCanvas);
    }

    IEnumerator CloseLater()
    {
        yield return Wait.Seconds(notificationTime);
        HideWidget();
    }
}

public sealed class FeedbackController(FeedbackView view) : BaseController<FeedbackView>(view)
{
    public bool CanClose { get; private set; } = true;

    public void ShowMessage(string text) => Write(text, canClose: true);
    public void ShowErrorPopup(string text) => Write(text, canClose: false);

    void Write(string text, bool canClose)
    {
        (View.feedbackText.Text, CanClose) = (text, canClose);
        View.okBtn.OrNone()?.Object.SetActive(canClose);
    }
}
