using Game;

/// <summary>The panel over a hiding spot: who is in it, and how many action points that unit has.</summary>
public sealed class HidingSpotUI : Component
{
    public Canvas? uiCanvas;
    public Picture? entityPortraitImage;
    public Label? apText;

    public void InitUI(HidingSpot _hidingSpot) => throw new NotImplementedException();
    public void UpdateUI(Entity? _entity) => throw new NotImplementedException();
}
