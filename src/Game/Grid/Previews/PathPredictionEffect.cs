/// <summary>A tile's part of the path that the selected unit would walk.</summary>
public sealed class PathPredictionEffect : PathPreviewPiece, IInteractable
{
    public void OnHoverEnter()
    {
        if (PathPrediction.Instance.OrNone() is { } path)
            path.Show(FindInteractableObjects.SelectedUnit, Object).Explain();
    }

    public void OnHoverExit()
    {
        if (PathPrediction.Instance.OrNone()?.selected.OrNone() is { isGroupAttacking: false })
            PathPrediction.HidePath();
    }

    public void OnClick() { }
}
