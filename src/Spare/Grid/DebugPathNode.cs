/// <summary>For whoever works on searches: writes on a tile what the last one left on its node.</summary>
public sealed class DebugPathNode : Component
{
    /// <summary>Shows what the way here costs.</summary>
    public Label? distanceText;

    /// <summary>Shows how many of its steps are diagonal.</summary>
    public Label? diagonalsText;

    PathNode? pathNode;

    protected override void OnFirstStep() => pathNode = Above<PathNode>();

    protected override void OnStep()
    {
        if (!pathNode.Alive())
            return;
        if (distanceText.Alive())
            distanceText.Text = $"{pathNode.distance}";
        if (diagonalsText.Alive())
            diagonalsText.Text = $"{pathNode.diagonals}";
    }
}
