/// <summary>Shows the way that the selected unit would take to where the pointer rests.</summary>
public sealed class PathPrediction : Component
{
    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static PathPrediction Instance { get; private set; } = null!;

    public Entity? selected { get; private set; }

    /// <summary>Empty when there is no way to show. A move takes a copy of it as its path.</summary>
    public List<PathNode> predictionPath { get; set; } = [];
    public List<Tile> predictionPathTiles { get; private set; } = [];
    public Tile? EndTile => predictionPathTiles.LastOrDefault();

    protected override void OnCreate() => Instance = this;

    public void PredictPath(Entity? _entity, PathNode? _endNode) => throw new NotImplementedException();
    public void PredictGAPath(Entity? _entity, PathNode? _endNode) => throw new NotImplementedException();
    public bool isValidMove(Entity? _entity, PathNode? _endNode) => throw new NotImplementedException();
    public void ClearAllEffects() => throw new NotImplementedException();
    public static void HidePath() => throw new NotImplementedException();
    public static void ShowPath() => throw new NotImplementedException();
}
