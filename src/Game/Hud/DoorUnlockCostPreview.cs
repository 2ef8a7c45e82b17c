/// <summary>Shows in the world what the next part of the map costs.</summary>
public sealed class DoorUnlockCostPreview : Component
{
    public void ShowUnlockCost(int _cost, Vector3 _position) { }
}
