/// <summary>Outlines areas of the floor: where a unit can go, how far it reaches, what an ability covers.</summary>
public sealed class TileHighlightPlayer : Component
{
    readonly Dictionary<string, WangArea> areas = [];

    /// <summary>Outlined for the latest area of an ability.</summary>
    readonly List<Entity> targetEnts = [];
    readonly Dictionary<SceneObject, List<PathNode>> noises = [];
    WorldCrosshair? worldCrosshair;

    public WangTileset? moveAreaTileset;
    public WangTileset? rangeAreaTileset;
    public WangTileset? aoeAreaTileset;
    public WangTileset? noiseAreaTileset;

    /// <summary>Copied once: it marks what is aimed at.</summary>
    public SceneObject? worldCrosshairTemplate;
    public Colour rangeAreaColour = Colour.White;
    public Colour noiseAreaColour = Colour.White;

    /// <summary>The colour of a target that can't be chosen.</summary>
    public Colour invalidColour = new(0.5f, 0.5f, 0.5f);

    /// <summary>Marks a tile at which an ability was aimed in vain.</summary>
    public Sprite? refusedSprite;
    public Colour refusedColour = Colour.White;

    /// <summary>None where no areas are shown.</summary>
    public static TileHighlightPlayer? Instance { get; private set; }

    /// <summary>The unit whose move area is shown; only that one can change it.</summary>
    public Transform? moveAreaOrigin { get; private set; }
    public bool isMoveAreaActive { get; private set; }
    public bool isRangeAreaActive { get; private set; }

    public OverrideColour RangeAreaOverrideColour => new(rangeAreaColour, 2);

    protected override void OnCreate()
    {
        Instance = this;
        worldCrosshair = worldCrosshairTemplate.OrNone()?.Copy(Object).Get<WorldCrosshair>();
        SetWorldCrosshair(false, default, default);
    }

    /// <summary>Outlines where a unit can go. Only the same unit can change or clear it.</summary>
    /// <param name="_nodes">None to clear it.</param>
    public void SetMoveArea(Transform _origin, List<PathNode>? _nodes, Colour _colour)
    {
        if (moveAreaOrigin.Alive() && moveAreaOrigin != _origin)
            return;
        var area = GetWangArea("Move Area");
        if (_nodes is null)
            area.Clear();
        else if (!isMoveAreaActive || !area.Covers(_nodes))
            Show(area, _nodes, moveAreaTileset, moveAreaTileset, _colour, static (node, next) => node.IsConnected(next));
        isMoveAreaActive = _nodes is not null;
        moveAreaOrigin = isMoveAreaActive ? _origin : null;
    }

    /// <summary>Outlines how far a unit reaches, as the move area is drawn but in a colour of its own.</summary>
    public void SetRangeArea(List<PathNode>? _nodes)
    {
        var area = GetWangArea("Range Area");
        area.Clear();
        isRangeAreaActive = _nodes is not null;
        if (_nodes is not null)
            Show(area, _nodes, moveAreaTileset, rangeAreaTileset, rangeAreaColour,
                static (node, next) => node.visionConnections.Contains(next) || node.movementConnections.Contains(next));
    }

    /// <summary>Outlines what an ability covers. Each name has an area of its own.</summary>
    /// <param name="_targets">Units that it touches, which are outlined in its colour.</param>
    public void SetAoEArea(string _wangType, List<PathNode>? _nodes, Colour _colour, List<SceneObject>? _targets)
    {
        var area = GetWangArea(_wangType);
        area.Clear();
        var tint = AoEZoneOverrideColour(_colour);
        foreach (var unit in targetEnts)
            if (unit.OrNone()?.uiInfo.OrNone()?.highlight.OrNone() is { } outline)
            {
                outline.RemoveOverrideColour(tint);
                if (_targets is null)
                    outline.FadeGlowOff();
            }
        if (_nodes is null)
            return;
        Show(area, _nodes, aoeAreaTileset, aoeAreaTileset, _colour, static (_, next) => next.tile.InRoom);
        if (_targets is null)
            return;
        targetEnts.Clear();
        foreach (var target in _targets)
            if (target.OrNone()?.Get<Entity>().OrNone() is { } unit && unit.uiInfo.OrNone()?.highlight.OrNone() is { } outline)
            {
                outline.AddOverrideColour(tint);
                outline.GlowOn();
                targetEnts.Add(unit);
            }
    }

    /// <summary>Outlines where a noise would be heard. Several that are considered at once share one line.</summary>
    /// <param name="_nodes">None to clear it.</param>
    public void SetNoiseArea(SceneObject _noise, List<PathNode>? _nodes)
    {
        if (_nodes is not null)
            noises[_noise] = _nodes;
        else if (!noises.Remove(_noise))
            return;
        Show(GetWangArea("Noise Area"), [.. noises.Values.SelectMany(static nodes => nodes).Distinct()], noiseAreaTileset,
            noiseAreaTileset, noiseAreaColour, static (_, next) => next.tile.InRoom);
    }

    public static OverrideColour AoEZoneOverrideColour(Colour _colour) => new(_colour, 4);

    public void SetWorldCrosshair(bool _active, Vector3 _at, Colour _colour) =>
        worldCrosshair.OrNone()?.SetPosition(_active, _at, _colour);

    WangArea GetWangArea(string name) =>
        areas.TryGetValue(name, out var known) && known.IsAlive ? known : areas[name] = new(name);

    static void Show(WangArea area, List<PathNode> nodes, WangTileset? style, WangTileset? pieces, Colour colour,
        Func<PathNode, PathNode, bool> counts)
    {
        if (style.Alive())
            area.Show(nodes, style, pieces.OrNone()?.tileTemplate, colour, counts);
    }
}
