using Brisko.Widget;

/// <summary>A page that is about the chosen creature: its model stands in the room alone.</summary>
public sealed class InventoryUnitsView : Widget
{
    public override void Show(bool IsPlayTween)
    {
        base.Show(IsPlayTween);
        StoreController.Instance.OrNone()?.RefreshSelection();
    }
}
