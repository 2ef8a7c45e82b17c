/// <summary>Goes on with a lesson when the player taps what is below it.</summary>
public sealed class OnClickTutTrigger : Component
{
    public void TriggerEvent(SceneObject? _selected) { }
}
