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
    /// <param name="nodes">None to clear it.</param>
    public void SetMoveArea(Transform origin, List<PathNode>? nodes, Colour colour)
    {
        if (moveAreaOrigin.Alive() && moveAreaOrigin != origin)
            return;
        var area = GetWangArea("Move Area");
        if (nodes is null)
            area.Clear();
        else if (!isMoveAreaActive || !area.Covers(nodes))
            Show(area, nodes, moveAreaTileset, moveAreaTileset, colour, static (node, next) => node.IsConnected(next));
        isMoveAreaActive = nodes is not null;
        moveAreaOrigin = isMoveAreaActive ? origin : null;
    }

    /// <summary>Outlines how far a unit reaches, as the move area is drawn but in a colour of its own.</summary>
    public void SetRangeArea(List<PathNode>? nodes)
    {
        var area = GetWangArea("Range Area");
        area.Clear();
        isRangeAreaActive = nodes is not null;
        if (nodes is not null)
            Show(area, nodes, moveAreaTileset, rangeAreaTileset, rangeAreaColour,
                static (node, next) => node.visionConnections.Contains(next) || node.movementConnections.Contains(next));
    }

    /// <summary>Outlines what an ability covers. Each name has an area of its own.</summary>
    /// <param name="targets">Units that it touches, which are outlined in its colour.</param>
    public void SetAoEArea(string wangType, List<PathNode>? nodes, Colour colour, List<SceneObject>? targets)
    {
        var area = GetWangArea(wangType);
        area.Clear();
        var tint = AoEZoneOverrideColour(colour);
        foreach (var unit in targetEnts)
            if (unit.OrNone()?.uiInfo.OrNone()?.highlight.OrNone() is { } outline)
            {
                outline.RemoveOverrideColour(tint);
                if (targets is null)
                    outline.FadeGlowOff();
            }
        if (nodes is null)
            return;
        Show(area, nodes, aoeAreaTileset, aoeAreaTileset, colour, static (_, next) => next.tile.InRoom);
        if (targets is null)
            return;
        targetEnts.Clear();
        foreach (var target in targets)
            if (target.OrNone()?.Get<Entity>().OrNone() is { } unit && unit.uiInfo.OrNone()?.highlight.OrNone() is { } outline)
            {
                outline.AddOverrideColour(tint);
                outline.GlowOn();
                targetEnts.Add(unit);
            }
    }

    /// <summary>Outlines where a noise would be heard. Several that are considered at once share one line.</summary>
    /// <param name="nodes">None to clear it.</param>
    public void SetNoiseArea(SceneObject noise, List<PathNode>? nodes)
    {
        if (nodes is not null)
            noises[noise] = nodes;
        else if (!noises.Remove(noise))
            return;
        Show(GetWangArea("Noise Area"), [.. noises.Values.SelectMany(static area => area).Distinct()], noiseAreaTileset,
            noiseAreaTileset, noiseAreaColour, static (_, next) => next.tile.InRoom);
    }

    public static OverrideColour AoEZoneOverrideColour(Colour colour) => new(colour, 4);

    public void SetWorldCrosshair(bool active, Vector3 at, Colour colour) =>
        worldCrosshair.OrNone()?.SetPosition(active, at, colour);

    WangArea GetWangArea(string name) =>
        areas.TryGetValue(name, out var known) && known.IsAlive ? known : areas[name] = new(name);

    static void Show(WangArea area, List<PathNode> nodes, WangTileset? style, WangTileset? pieces, Colour colour,
        Func<PathNode, PathNode, bool> counts)
    {
        if (style.Alive())
            area.Show(nodes, style, pieces.OrNone()?.tileTemplate, colour, counts);
    }
}
