using Game;

// What the fog does to all that lies on a tile.
public sealed partial class TileFogOfWar
{
    /// <summary>A piece of scenery under the fog; tiles that share the piece share this.</summary>
    public sealed record RendererFogSettings(Renderer renderer, int originalLayer);

    /// <summary>Floor for the cones to lie on, shown while the tile is in view.</summary>
    public MeshRenderer? visionRendMesh, coneMesh;

    /// <summary>Switched on for the mask's pass while humans see the tile only over a wall.</summary>
    public MeshRenderer? highVisionQuad;

    readonly List<RendererFogSettings> assigned = [];
    readonly List<EntityVision> watchers = [];

    public List<ParticleSystem> assignedParticles { get; } = [];

    /// <summary>The marks of the dark on the tile, which are made when it first needs them.</summary>
    public SceneObject? darkness { get; private set; }
    public SpriteRenderer? visionCone { get; private set; }

    /// <summary>Hides the renderer with the tile. To swap a renderer during a battle, remove the old one first.</summary>
    public RendererFogSettings AddFOWRenderer(Renderer renderer, RendererFogSettings? settings = null)
    {
        settings ??= new(renderer, renderer.Object.Layer);
        assigned.Add(settings);
        return settings;
    }

    /// <summary>Puts a thing that came in play under the tile's fog, with all its parts.</summary>
    public void Cover(SceneObject thing)
    {
        foreach (var look in thing.AllBelow<Renderer>())
            AddFOWRenderer(look);
        UpdateRenderers();
    }

    public void RemoveFOWRenderer(Renderer renderer)
    {
        if (assigned.FindIndex(settings => settings.renderer == renderer) is >= 0 and var place)
            assigned.RemoveAt(place);
    }

    /// <summary>Brings what stands on the tile in line with its fog.</summary>
    public void UpdateRenderers()
    {
        var isSeen = fowState == TileVisibilityState.Visible;
        foreach (var settings in assigned)
            if (settings.renderer.Alive())
                Shade(settings);
        if (tile.InRoom)
        {
            coneMesh.OrNone()?.enabled = isSeen;
            visionRendMesh.OrNone()?.enabled = isSeen;
        }
        foreach (var particles in assignedParticles)
            if (particles.Alive())
            {
                particles.Emits = isSeen;
                // What is in the air already may come down where the player remembers the place.
                if (fowState != TileVisibilityState.Shroud)
                    particles.Shade = isSeen ? FogShade.Clear : FogShade.Hidden;
            }
        Get<GridObject>().OrNone()?.GetRelativeGridObjectWithComponent<Unit>().OrNone()?.RefreshParticles();
        UpdateDarkness();
        UpdateGaze();
        onTileFOWUpdate.Raise();
    }

    void Shade(RendererFogSettings settings)
    {
        var (renderer, fog) = (settings.renderer, FogOfWarManager.Instance.OrNone());
        renderer.Shade = BestKnown(fog.OrNone()?.LargeRenderers.GetValueOrDefault(renderer.Object)) switch
        {
            TileVisibilityState.Visible => FogShade.Clear,
            TileVisibilityState.Shroud when renderer is not SkinnedRenderer => FogShade.Darkened,
            _ => FogShade.Hidden,
        };
        if (fog.Alive())
            renderer.DarkenedShare = fog.darkenedAmount;
        if (renderer.Shade != FogShade.Hidden)
            renderer.Object.Layer = settings.originalLayer;
    }

    TileVisibilityState BestKnown(List<Tile>? others)
    {
        var best = fowState;
        for (var i = 0; i < others?.Count && best != TileVisibilityState.Visible; i++)
            if (others[i].tileFOW.fowState is (TileVisibilityState.Visible or TileVisibilityState.Shroud) and var state)
                best = state;
        return best;
    }

    void UpdateDarkness() => SetDarkness(!tile.InRoom || fowState is TileVisibilityState.Blackout or TileVisibilityState.Purge);

    public void SetDarkness(bool active)
    {
        if (active && !darkness.Alive())
            darkness = FogOfWarManager.Instance.OrNone()?.darkness.OrNone()?.Copy(Object);
        darkness.OrNone()?.SetActive(active);
    }

    internal void AddWatcher(EntityVision watcher)
    {
        watchers.Add(watcher);
        UpdateGaze();
    }

    internal void RemoveWatcher(EntityVision watcher)
    {
        watchers.Remove(watcher);
        UpdateGaze();
    }

    /// <summary>Of several who watch the tile, the most alarmed gives the mark its looks.</summary>
    void UpdateGaze()
    {
        if (watchers.Count == 0 || fowState != TileVisibilityState.Visible
            || VisionConeRendering.Instance.OrNone() is not { } style)
        {
            visionCone.OrNone()?.enabled = false;
            return;
        }
        if (!visionCone.Alive())
            visionCone = FogOfWarManager.Instance.OrNone()?.visionCone.OrNone()?.Object.Copy(Object).Get<SpriteRenderer>();
        if (!visionCone.Alive())
            return;
        var gaze = watchers[0].Gaze;
        for (var i = 1; i < watchers.Count; i++)
            if (watchers[i].Gaze is var other && (gaze is null or Unit.AlertState.Calm || other == Unit.AlertState.Alert))
                gaze = other ?? gaze;
        visionCone.Sprite = style.patterns[gaze ?? Unit.AlertState.Calm] ?? visionCone.Sprite;
        var colour = style.ColourOf(gaze, isHighVision: true);
        if (watchers.TrueForAll(watcher => watcher.lastVisionData.highVisionTiles.Contains(tile)))
            colour = colour with { A = colour.A * style.coveredOpacity };
        (visionCone.Tint, visionCone.enabled) = (colour, true);
    }
}
