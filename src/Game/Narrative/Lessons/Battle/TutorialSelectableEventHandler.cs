/// <summary>Tells of every click on a control that the lesson has left usable.</summary>
public sealed class TutorialSelectableEventHandler : Component, IClickListener
{
    /// <summary>Told of every click on any of these controls.</summary>
    public static readonly EventList onTutorialUISelectableClick = new();

    readonly Listening on = new();

    // A button is asked itself: a key or a controller may press it, and its click may switch it off before this has its turn.
    protected override void OnCreate()
    {
        if (Get<Button>().OrNone() is { } button)
            on.Add(button.OnClick, Relay);
    }

    protected override void OnDestroy() => on.End();

    public void OnPointerClick()
    {
        if (!Get<Button>().Alive())
            Relay();
    }

    static void Relay() => onTutorialUISelectableClick.Raise();
}
