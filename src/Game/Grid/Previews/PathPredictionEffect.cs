/// <summary>A tile's part of the path that the selected unit would walk.</summary>
public sealed class PathPredictionEffect : PathPreviewPiece, IInteractable
{
    public void OnHoverEnter()
    {
        if (!PathPrediction.Instance.Alive())
            return;
        PathPrediction.Instance.PredictPath(PathPrediction.Instance.selected, Get<PathNode>());
        PathPrediction.Instance.ExplainNoWay(Get<PathNode>()!);
    }

    public void OnHoverExit()
    {
        if (PathPrediction.Instance.OrNone()?.selected.OrNone() is { isGroupAttacking: false })
            PathPrediction.HidePath();
    }

    public void OnClick() { }
}
