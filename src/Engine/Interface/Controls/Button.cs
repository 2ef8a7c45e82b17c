namespace Engine;

/// <summary>Does something when it is clicked, or confirmed while selected.</summary>
public sealed class Button : Control, IClickListener, ISubmitListener
{
    /// <summary>What a click does.</summary>
    public readonly EventList OnClick = new();

    /// <summary>Heard at each click.</summary>
    public SoundEvent Sound;

    public void OnPointerClick() => Click();
    public void OnSubmit() => Click();

    /// <summary>Nothing happens while the player may not use it.</summary>
    public void Click()
    {
        if (!IsUsable)
            return;
        Sound.Post(Object);
        OnClick.Raise();
    }
}
