/// <summary>Asks whether the selected unit shall really go to a tile.</summary>
public sealed class MoveSelectionCanvas : Component
{
    /// <summary>The tile that it asks about.</summary>
    public Tile? target;

    public void No()
    {
        Log.Info("No is pressed");
        Object.SetActive(false);
    }

    public void Yes()
    {
        Log.Info("YES is Pressed");
        GlobalEventsManager.Instance.onCanvasMoveClick.Raise();
    }
}
