/// <summary>Goes off when a control is clicked that the lesson has left usable.</summary>
public sealed class OnTutorialSelectableUIClickedTrigger : EnabledTrigger
{
    protected override void StartListening() =>
        Listen(TutorialSelectableEventHandler.onTutorialUISelectableClick, SetOffTrigger);
}
