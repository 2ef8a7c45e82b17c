using Brisko.Widget;

/// <summary>Lets a lesson go on when the player closes its screen: nobody is kept in front of a price that they can't pay.</summary>
public sealed class TutorialLeaveAction : TutorialChainAction
{
    /// <summary>Waits for the player to close the screen that is on top now.</summary>
    public void OnRegisterLeaveEvent(SceneObject? next)
    {
        var screens = WidgetManager.Instance!;
        Await(next);
        On.Add(screens.GetWidget(screens.ActiveWidgetId)!.OnHide, LeaveAndSetOffNext);
    }
}
