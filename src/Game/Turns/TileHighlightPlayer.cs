/// <summary>Outlines areas of the floor: where a unit can go, how far it reaches, what an ability covers.</summary>
public sealed class TileHighlightPlayer : Component
{
    public WangTileset? moveAreaTileset;
    public WangTileset? rangeAreaTileset;
    public WangTileset? aoeAreaTileset;

    /// <summary>Copied once: it marks what is aimed at.</summary>
    public SceneObject? worldCrosshairTemplate;
    public Colour rangeAreaColour = Colour.White;

    /// <summary>For a target that can't be chosen.</summary>
    public Colour invalidColour = new(0.5f, 0.5f, 0.5f);

    /// <summary>None where no areas are shown.</summary>
    public static TileHighlightPlayer? Instance { get; private set; }

    /// <summary>Whose move area is shown; only that unit can change it.</summary>
    public Transform? moveAreaOrigin { get; private set; }
    public bool isMoveAreaActive { get; private set; }
    public bool isRangeAreaActive { get; private set; }

    protected override void OnCreate() => Instance = this;

    public void SetMoveArea(Transform _origin, List<PathNode>? _nodes, Colour _colour) =>
        throw new NotImplementedException();
    public void SetRangeArea(List<PathNode>? _nodes) => throw new NotImplementedException();

    /// <summary>Each name has an area of its own.</summary>
    public void SetAoEArea(string _wangType, List<PathNode>? _nodes, Colour _colour, List<SceneObject>? _targets) =>
        throw new NotImplementedException();
    public void SetWorldCrosshair(bool _active, Vector3 _at, Colour _colour) => throw new NotImplementedException();
}
