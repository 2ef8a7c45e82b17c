/// <summary>A tile's part of the path that the selected unit would walk.</summary>
public sealed class PathPredictionEffect : PathPreviewPiece, IInteractable
{
    public void OnHoverEnter() => throw new NotImplementedException();
    public void OnHoverExit() => throw new NotImplementedException();
    public void OnClick() { }
}
