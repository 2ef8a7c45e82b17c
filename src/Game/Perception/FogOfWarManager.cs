using Game;

/// <summary>Works out what the player's side sees of the map.</summary>
public sealed class FogOfWarManager : Component
{
    /// <summary>Lies on every tile of a room that the player has never seen.</summary>
    public SceneObject? darkness;

    /// <summary>Lies on every tile at which a human looks.</summary>
    public SceneObject? visionCone;

    bool isDue;

    /// <summary>None for a level without fog.</summary>
    public static FogOfWarManager? Instance { get; private set; }

    /// <summary>Where things lie that the fog hides.</summary>
    public static int foggedLayer => Layers.Find("Fogged");

    protected override void OnCreate()
    {
        Instance = this;
        if (InitialisationManager.Instance.Alive())
            InitialisationManager.Instance.onFOWinit += CoverLevel;
    }

    /// <summary>Puts what is tagged "Fog" under the fog of the tiles that it stands on.</summary>
    void CoverLevel()
    {
        if (Grid.Instance.OrNone() is not { } grid)
            return;
        foreach (var renderer in grid.AllBelow<Renderer>(inactive: true))
            if (renderer.Object.Tag == "Fog")
                FoggedRenderer.Cover(renderer, grid);
        foreach (var tile in grid.GetAllGridObjectsWithComponent<TileFogOfWar>())
            tile.UpdateRenderers();
    }

    /// <summary>Uncovers what the player's units see now. What was in view once stays so.</summary>
    public void Recalculate(bool revealAll = false)
    {
        isDue = false;
        var tiles = revealAll || TurnManager.playerHasBothSides
            ? Grid.Instance.GetAllGridObjectsWithComponent<Tile>()
            : LifeformManager.Instance.AllEntities.Living()
                .FindAll(unit => unit.IsAlive && unit.vision.OrNone() is { revealFog: true, lastVisionData: not null })
                .SelectMany(unit => unit.vision!.lastVisionData!.allVisionTiles);
        foreach (var tile in tiles)
            if (tile.Alive() && tile.tileFOW.fowState != TileVisibilityState.Visible)
                tile.tileFOW.RevealTile();
        foreach (var vent in Vent.allVents)
            RevealFrom(vent);
        GlobalEventsManager.Instance.onTileVisibilityChange?.Invoke();
    }

    /// <summary>An opening is known as well as the tile before it.</summary>
    static void RevealFrom(Vent vent)
    {
        var spot = vent.hidingSpot;
        if (spot.occupier.Alive())
            vent.ventUI.OrNone()?.RevealConnections();
        if (spot.InternalTile.OrNone() is { } inside && spot.ExternalTile.OrNone() is { } outside)
            inside.tileFOW.fowState = outside.tileFOW.fowState;
    }

    /// <summary>At the end of this frame, once, however many ask.</summary>
    public void DelayedRecalculate() => isDue = true;

    protected override void OnLateStep()
    {
        if (isDue)
            Recalculate();
    }

    /// <summary>The one answer to whether the player sees a unit.</summary>
    public static bool SwarmerSeeEntity(Entity? _entity) => _entity.Alive();
    public static bool SwarmerSeeTile(Tile? _tile) =>
        _tile.Alive() && _tile.tileFOW.fowState == TileVisibilityState.Visible;
    public static bool IsDoorVisible(Door _door) =>
        _door.sideA.Concat(_door.sideB).Any(marker => marker.Alive() && SwarmerSeeTile(marker.tile));
}
