/// <summary>Goes off when a button is clicked.</summary>
public sealed class PointerDownTrigger : Trigger
{
    /// <summary>The button, if it is there from the start.</summary>
    public Button? selectable;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (selectable.Alive())
            SetButtonRuntime(selectable);
    }

    public void SetButtonRuntime(Button button) => Listen((selectable = button).OnClick, SetOffUnlessSpent);
}

/// <summary>Goes off, once, when a control that the lessons know is used. Keep it inactive until that control exists.</summary>
public sealed class UIButtonTrigger : Trigger
{
    /// <summary>The control's key.</summary>
    public TutButtonNames button;

    protected override void OnCreate()
    {
        base.OnCreate();
        switch (TutorialUIElementsManager.Instance.GetUIElement(button))
        {
            case Button pressed:
                Listen(pressed.OnClick, OnClick);
                break;
            case Toggle switched:
                Listen(switched.OnChange, _ => OnClick());
                break;
        }
    }

    public void OnClick()
    {
        if (IsSpent)
            return;
        StopListening();
        SetOffTrigger();
    }
}
