/// <summary>A tile's part of the paths that a planned group attack takes.</summary>
public sealed class GAPathPrediction : PathPreviewPiece
{
}
