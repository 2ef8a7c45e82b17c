/// <summary>Lets the keys for pausing and for going back press the button beside it.</summary>
public sealed class UICancelHotkey : Component
{
    /// <summary>Told after the button's own listeners.</summary>
    public readonly EventList onClick = new();

    public void OnClick()
    {
        Get<Button>().OrNone()?.Click();
        onClick.Raise();
    }

    protected override void OnStep()
    {
        if (PlayerBindings.Instance.OrNone()?.playerActions is not ({ pause.Released: true } or { cancel.Released: true }))
            return;
        Interface.Select(null);
        OnClick();
    }
}
