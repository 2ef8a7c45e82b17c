using Game;

/// <summary>Draws the ways through the ducts and what they cost, while an opening is selected.</summary>
public sealed class VentUI : Component
{
    public Canvas? apCostCanvas;
    public Label? costText;
    public Label? apValueText;
    public Label? apText;

    /// <summary>Shown in place of the price where none applies.</summary>
    public Label? emptyText;
    public Picture? glowImage;

    /// <summary>How high above the tiles the ways are drawn.</summary>
    public float uiHeight = 2;
    public SceneObject? straightPrefab;
    public SceneObject? cornerLeftPrefab;
    public SceneObject? cornerRightPrefab;

    public bool isHovered { get; set; }

    public void InitUI() => throw new NotImplementedException();
    public void DisplayUI() => throw new NotImplementedException();
    public void HideUI() => throw new NotImplementedException();
    public void EnableGlow() => throw new NotImplementedException();
    public void DisableGlow() => throw new NotImplementedException();
    public void AdjustPathHeight() => throw new NotImplementedException();

    /// <summary>Lets the unit inside see where its system leads. Every new reckoning of the fog calls it.</summary>
    public void RevealConnections() => throw new NotImplementedException();
}
