/// <summary>Goes on with the first battle's lesson when the player taps what is below it: one list for each tap.</summary>
public sealed class OnClickTutTrigger : Component
{
    public sealed class Tap
    {
        /// <summary>What this tap does.</summary>
        public readonly EventList onTap = new();
    }

    /// <summary>Taps count now.</summary>
    public bool allowClickTrigger = true;

    /// <summary>The first tap, the second, and so on.</summary>
    public List<Tap> onTutClickedEventList = [];

    int eventIndex;

    public void AllowClickTrigger(bool allow) => allowClickTrigger = allow;

    public void TriggerEvent(SceneObject? selected)
    {
        if (!allowClickTrigger || PlayerState.Instance.isTutorialComplete || eventIndex >= onTutClickedEventList.Count)
            return;
        onTutClickedEventList[eventIndex].onTap.Raise();
        Log.Info($"OnClickTutTrigger : {++eventIndex}");
    }
}
